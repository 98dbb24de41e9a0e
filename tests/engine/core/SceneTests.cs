/*
 * Checks how scene files turn into nodes and components, which slips in them are reported, and
 * what a file saved later changes in an open scene. Open writes a parts file and a scene into a
 * temporary folder, builds the scene from them and returns the builder, whose Faults the tests
 * read. Whole is the scene without faults, and tests derive broken or altered ones from it by
 * replacing text. The script class here is found through its tag, since the builder is given this
 * assembly.
 */
using System.Numerics;
using Xunit;

namespace AshenBloom.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// The part of a field's name before the underscore names the object: shop_obj takes the node
    /// "shop", gold_Text the Label on "gold", and row_obj collects "row_1", "row_3" and so on.
    /// </summary>
    public sealed class shop_script : Component
    {
        [Node] public Node shop_obj = null!;
        [Node] public Label gold_Text = null!;
        [Node] public Node[] row_obj = null!;
        /// <summary>
        /// Whole has no object of this name; being optional, the field stays null without a fault.
        /// </summary>
        [Node(Optional = true)] public Node? spare = null;
        public int bought;
        public void buy(int what) => bought = what;
    }

    private const string Whole = """
        <scene><screen>
          <node name="shop"><shop_script/></node>
          <label name="gold" text="5"/>
          <node name="row_1"/><node name="row_3"/>
          <slab name="buy_btn" at="10 20" title="Buy" press="shop_script.buy(7)"/>
        </screen></scene>
        """;

    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own folder and world.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("scenes-").FullName;
    private readonly World _world = new(".", new PreferenceStore(), seed: 1);

    private SceneBuilder Open(string scene)
    {
        // The string is not interpolated, so {wide} and {title} reach the file as they stand. The
        // attributes of the slab are defaults: with no wide given, the button is 100 by 50.
        File.WriteAllText(Path.Combine(_folder, "common.parts.xml"), """<parts><slab title="?" wide="100"><button size="{wide} 50"><label text="{title}"/></button></slab></parts>""");
        File.WriteAllText(Path.Combine(_folder, "shop.scene.xml"), scene);
        _world.Scenes = new SceneBuilder(new SceneFiles(_folder), typeof(SceneTests).Assembly);
        _world.Open("shop");
        return _world.Scenes;
    }

    [Fact]
    public void Fields_bind_by_name_and_buttons_call_methods()
    {
        Assert.Empty(Open(Whole).Faults);
        var shop = _world.Root.Find("shop")!.Get<shop_script>()!;
        Assert.Equal(("shop", "5", 4), (shop.shop_obj.Name, shop.gold_Text.Text, shop.row_obj.Length));
        // The number in the name is the index, so the highest, 3, makes four places, and 0 and 2
        // stay null.
        Assert.Equal([null, "row_1", null, "row_3"], shop.row_obj.Select(r => r?.Name));

        var button = _world.Root.Find("buy_btn")!;
        Assert.Equal((new Vector2(100, 50), "Buy"), (button.Get<Button>()!.Size, button.Children[0].Get<Label>()!.Text));
        _world.Tap(10, 20);
        _world.Tick(0);
        Assert.Equal(7, shop.bought);
    }

    [Theory]
    [InlineData("name=\"gold\"", "name=\"silver\"", "shop_script.gold_Text is bound to nothing")]
    [InlineData("name=\"row_1\"", "name=\"shop\"", "\"shop\", wanted by shop_script, is the name of 2 objects")]
    [InlineData("<shop_script/>", "<shop_script spare=\"nobody\"/>", "there is no object \"nobody\"")]
    [InlineData("<shop_script/>", "<shop_script gold_Text=\"row_1\"/>", "\"row_1\" is no Label")]
    [InlineData("<shop_script/>", "<shop_script colour=\"red\"/>", "shop_script has no field \"colour\"")]
    [InlineData("buy(7)", "sell(7)", "\"shop_script.sell(7)\" names no method that takes 1 values")]
    [InlineData("shop_script.buy", "bank_script.buy", "\"bank_script.buy(7)\" names no component of this scene")]
    [InlineData("<label ", "<lable ", "<lable> is neither an object, a part nor a component")]
    [InlineData("text=\"5\"", "txet=\"5\"", "root/screen/gold: nothing here knows \"txet\"")]
    [InlineData("at=\"10 20\"", "at=\"here\"", "root/screen/buy_btn: at=\"here\": ")]
    [InlineData("title=\"Buy\"", "titel=\"Buy\"", "the part <slab> has no \"titel\"")]
    public void Every_slip_of_the_pen_is_told(string right, string wrong, string fault)
    {
        // Were the text to replace not found in Whole, the scene would stay free of faults and the
        // next line would fail, so the rows must be kept in step with Whole. Only the beginning of
        // a message is compared.
        var faults = Open(Whole.Replace(right, wrong)).Faults;
        Assert.Contains(faults, f => f.StartsWith(fault, StringComparison.Ordinal));
        // A scene with faults must still run.
        _world.Tick(0.02);
    }

    [Fact]
    public void Rows_are_written_once_and_know_their_number_down_to_the_parts_inside()
    {
        // The count of 4 from 3 writes {n} as 3 to 6, in the node's name as well as in the values
        // handed to the slab.
        var faults = Open("""
            <scene><screen>
              <node name="shop"><shop_script/></node><label name="gold"/>
              <scrolllist size="200 120">
                <rows name="all" from="3" count="4" columns="2" pitch="100 60"><node name="row_{n}"><slab title="No. {n}" press="shop_script.buy({n})"/></node></rows>
              </scrolllist>
            </screen></scene>
            """).Faults;
        Assert.Empty(faults);
        var shop = _world.Root.Find("shop")!.Get<shop_script>()!;
        Assert.Equal([null, null, null, "row_3", "row_4", "row_5", "row_6"], shop.row_obj.Select(r => r?.Name));

        var rows = _world.Root.Find("all")!.Get<Rows>()!;
        // Places go by the order given: 6 and 4 fill the first line at -50 and 50, and 5 begins
        // the second at -50. Row 3 is not named, so it is hidden and keeps its old X.
        rows.Place([6, 4, 5]);
        Assert.Equal([(false, -50), (true, 50), (true, -50), (true, -50)], shop.row_obj[3..].Select(r => (r.Active, (int)r.X)));
        Assert.Equal("No. 5", rows[5].Find("label")!.Get<Label>()!.Text);
        _world.Tap(-50, -30); // second line, first column
        _world.Tick(0);
        Assert.Equal(5, shop.bought);

        rows.Place(Enumerable.Range(3, 4));
        Assert.Equal(0, rows.Node.Parent!.Parent!.Get<ScrollList>()!.Offset);
    }

    [Fact]
    public void A_saved_file_shows_in_the_open_scene_unless_objects_came_or_went()
    {
        var scenes = Open(Whole);
        var label = _world.Root.Find("gold")!;
        // The file gives this label no position, so taking over the new text must leave X alone.
        label.X = 33; // moved by the game meanwhile
        File.WriteAllText(Path.Combine(_folder, "shop.scene.xml"), Whole.Replace("text=\"5\"", "text=\"6\""));
        Assert.True(scenes.Refresh(_world));
        Assert.Equal(("6", 33), (label.Get<Label>()!.Text, label.X));

        // Each change is made to Whole, not to the one before. A changed press, a dropped position
        // and a new script value are refused just like a missing object.
        foreach (var (before, after) in new[] { ("<node name=\"row_1\"/>", ""), ("buy(7)", "buy(8)"), (" at=\"10 20\"", ""), ("<shop_script/>", "<shop_script bought=\"3\"/>") })
        {
            File.WriteAllText(Path.Combine(_folder, "shop.scene.xml"), Whole.Replace(before, after));
            Assert.False(scenes.Refresh(_world), after);
        }
    }

    [Fact]
    public void A_part_saved_in_the_middle_of_a_word_leaves_the_parts_as_they_were()
    {
        var scenes = Open(Whole);
        File.WriteAllText(Path.Combine(_folder, "common.parts.xml"), "<parts><sla");
        Assert.Throws<InvalidDataException>(() => scenes.Refresh(_world));
        // The file is broken now, so the slab can only come from the parts read before.
        Assert.NotNull(scenes.Add("slab", _world.Root).Get<Button>());
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
