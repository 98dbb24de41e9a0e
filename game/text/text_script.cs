namespace AshenBloom.Game;

/// <summary>The game's language, and the texts of the interface in it.</summary>
public sealed partial class text_script : Single<text_script>
{
    /// <summary>"KOREA", "ENGLISH" … "EGYPT".</summary>
    public static string language_string = "";

    /// <summary>Changes the language of everything that shows.</summary>
    public void fill(string code)
    {
        language_string = code;
        World.FillTexts();
    }
}
