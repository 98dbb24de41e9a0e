/*
 * Checks the bounds of the random numbers and that a seed repeats its sequence. Shares put into
 * Next take the place of random draws, so the edges can be hit exactly.
 */
using Xunit;

namespace AshenBloom.Engine.Tests;

public class ChanceTests
{
    [Theory]
    [InlineData(0, 100, 0, 0)]
    [InlineData(0, 100, 0.999, 99)]
    [InlineData(0, 100, 1, 99)]
    [InlineData(5, 5, 0.5, 5)]
    [InlineData(10, 0, 0, 10)]
    [InlineData(10, 0, 1, 1)]
    [InlineData(int.MinValue, int.MaxValue, 1, int.MaxValue - 1)]
    public void Whole_numbers_include_the_first_end_only(int a, int b, double share, int drawn)
    {
        // A share of 1 must still stay short of the second end, also when counting down: from 10
        // to 0 it gives 1. The last case spans more than an int can hold.
        var chance = new Chance();
        chance.Next.Enqueue(share);
        Assert.Equal(drawn, chance.Whole(a, b));
    }

    [Fact]
    public void The_same_seed_draws_the_same()
    {
        var (a, b) = (new Chance(7), new Chance(7));
        Assert.Equal(Enumerable.Range(0, 50).Select(_ => a.Whole(0, 1000)), Enumerable.Range(0, 50).Select(_ => b.Whole(0, 1000)));
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(a.Real(-2, 3), -2, 3));
    }
}
