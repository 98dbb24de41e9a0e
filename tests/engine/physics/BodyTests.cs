/*
 * Runs small worlds of two-dimensional bodies through fixed time steps and checks where they end
 * and whom they touched. Make puts one named node under the root with a Body, lets the caller set
 * it up, then adds a Counter that records the names of touching nodes in order. World.Begin comes
 * after the nodes are made and before the first Tick.
 */
using System.Numerics;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class BodyTests
{
    private sealed class Counter : Component
    {
        public readonly List<string> Touches = [];
        protected internal override void Touched(Node other) => Touches.Add(other.Name);
    }

    private static World NewWorld() => new(".", new PreferenceStore(), seed: 1);

    private static Body Make(World world, string name, float x, float y, Action<Body> set)
    {
        var node = new Node(world, name, world.Root) { Place = new Vector3(x, y, 0) };
        var body = node.Add(new Body());
        set(body);
        node.Add(new Counter());
        return body;
    }

    [Fact]
    public void FallingBodyPassesATriggerOnceAndStandsOnTheGround()
    {
        var world = NewWorld();
        var ball = Make(world, "ball", 0, 300, b => (b.GravityScale, b.Size) = (100, new Vector2(20, 0)));
        var gate = Make(world, "gate", 0, 150, b => (b.Kind, b.Size, b.Trigger) = (BodyKind.Standing, new Vector2(200, 40), true));
        Make(world, "ground", 0, 0, b => (b.Kind, b.Size) = (BodyKind.Standing, new Vector2(400, 20)));
        world.Begin(world.Root);

        // 180 steps of 1/60 make three seconds, long enough to fall from 300 and come to rest.
        for (int i = 0; i < 180; i++) world.Tick(1 / 60.0);

        Assert.Equal(["gate", "ground"], ball.Node.Get<Counter>()!.Touches);
        Assert.Equal(["ball"], gate.Node.Get<Counter>()!.Touches);
        // The ground is 20 high around 0, so its top is at 10; a ball 20 across rests with its
        // centre near 20.
        Assert.InRange(ball.Node.Y, 18, 22);
    }

    [Fact]
    public void ThrownBodyFliesInGameUnitsAndATargetCatchesIt()
    {
        var world = NewWorld();
        var number = Make(world, "number", 0, 0, b => (b.Gravity, b.GravityScale, b.Velocity) = (30, 200, new Vector2(400, 1500)));
        world.Begin(world.Root);
        for (int i = 0; i < 10; i++) world.Tick(0.02);

        // 0.2 s at 400 a second, and up against 6000 a second².
        Assert.InRange(number.Node.X, 78, 82);
        // Exact flight gives 1500 * 0.2 - 6000 * 0.2² / 2 = 180; changing the speed before the
        // place in each of ten steps gives 168. The range admits both.
        Assert.InRange(number.Node.Y, 160, 185);

        number.GravityScale = 0;
        number.Target = new Vector2(-300, 500);
        for (int i = 0; i < 60; i++) world.Tick(0.02);
        Assert.InRange((new Vector2(number.Node.X, number.Node.Y) - new Vector2(-300, 500)).Length(), 0, 1);
    }
}
