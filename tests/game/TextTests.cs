using AshenBloom.Engine;

namespace AshenBloom.Game.Tests;

public class TextTests : GameTest
{
    [Fact]
    public void Labels_with_a_key_follow_the_language()
    {
        Play();
        var label = new Node(world, "label", world.Root).Add(new Label());
        label.Key = "text_sword";
        Assert.Equal("Weapon", label.Text);

        text_script.instance.fill("GERMANY");
        Assert.Equal(Texts.In("GERMANY", "text_sword"), label.Text);

        label.Text = "42";
        text_script.instance.fill("KOREA");
        Assert.Equal("42", label.Text);
    }

    [Theory]
    [InlineData("GERMANY", "btn_armor_pop_close_text", "btn_game_end_pop_close_text")] // a copy
    [InlineData("", "text_sword", "text_sword")] // no language yet
    [InlineData("english", "text_sword", "text_sword")] // a damaged save
    public void Keys_lead_to_texts(string language, string key, string source)
    {
        text_script.language_string = language;
        Assert.Equal(Texts.In(language == "GERMANY" ? language : "ENGLISH", source), Texts.Find(key));
        Assert.Null(Texts.Find("no such key"));
    }

    [Fact]
    public void Values_stand_in_their_places()
    {
        Assert.Equal("重连(7)", Texts.Find("offline.reconnect", 7));
        Assert.Equal("重连(7)\nWeapon", Texts.Fill("offline.reconnect|7+@text_sword", null));
    }
}
