namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>Leaves the short text of an amount in number_string.</summary>
    public void number_string_convert(decimal amount) { }

    /// <summary>The same into number_string_2, for labels that show two amounts.</summary>
    public void number_string_convert_2(decimal amount) { }
}
