using AshenBloom.Tools;

namespace AshenBloom.Game.Tests;

/// <summary>Whatever somebody does and whenever: the game goes on, and there is a way home and into the next fight. `tools/run whim` plays longer.</summary>
public class WhimTests : GameTest
{
    [Theory]
    [InlineData("new", 2)]
    [InlineData("30", 4)]
    [InlineData("1100", 5)]
    [InlineData("damaged", 1)]
    public void Nothing_that_a_player_does_breaks_the_game(string age, int seed)
    {
        using var player = new RandomPlayer(seed, Ages.Save(age, seed)) { Mighty = seed % 2 == 0 };
        try { player.Play(150, rest: 50); }
        catch (RandomPlayer.Fault fault) { Assert.Fail($"{fault.Message}\n  {player.Story}"); }
    }
}
