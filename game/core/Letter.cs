namespace AshenBloom.Game;

/// <summary>Saves name what the player owns by letters: a is number 1.</summary>
internal static class Letter
{
    public static int Number(char letter) => letter - 'a' + 1;

    public static char Of(int number) => (char)('a' + number - 1);
}
