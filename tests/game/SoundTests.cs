/*
 * Checks which clips and tunes the mixer plays. Listen starts the game, records each clip reported
 * by the mixer's Played event, lets a second pass and then empties the list, so a test sees only
 * the sounds it causes afterwards. Tunes are read from what the mixer is playing at that moment,
 * not from the list.
 */
namespace AshenBloom.Game.Tests;

public class SoundTests : GameTest
{
    private readonly List<string> heard = [];

    private void Listen()
    {
        world.Mixer.Patient = true;
        world.Mixer.Read(new float[2]);
        world.Mixer.Played += heard.Add;
        Play();
        Run(1);
        heard.Clear();
    }

    [Fact]
    public void A_press_is_heard_once_whether_it_does_something_or_not()
    {
        Listen();
        world.Root.Find("weapon_upgrade_btn")!.Get<Button>()!.Press();
        Assert.Equal("score_up", Assert.Single(heard));

        heard.Clear();
        Run(0.5);
        world.Root.Find("frame_btn_off")!.Get<Button>()!.Press();
        Assert.Equal("score_up", Assert.Single(heard));
    }

    [Fact]
    public void Quick_kills_share_a_sound_and_slow_ones_do_not()
    {
        Listen();
        // One clip at 0.1 s and two at 0.3 s put the limit between them; the second of rest keeps
        // one round from muting the next.
        foreach (var (pause, kills) in ((double, int)[])[(0.1, 1), (0.3, 2)])
        {
            heard.Clear();
            sound_script.instance.kill_play();
            Run(pause);
            sound_script.instance.kill_play();
            Assert.Equal(kills, heard.Count(clip => clip.StartsWith("kill_")));
            Run(1);
        }
    }

    [Fact]
    public void Talk_without_music_gets_a_tune_that_gives_way_to_any_other()
    {
        Listen();
        var player = player_act.instance;
        string Tunes() => string.Join(' ', world.Mixer.Playing.Select(track => track.Name));
        Assert.Equal("village", Tunes());

        player.house_music_AudioSource.Enabled = false;
        for (Node? node = player.event_pop_obj; node != null; node = node.Parent) node.Active = true;
        Run(1);
        Assert.Equal("tale", Tunes());
        player.sad_music_on();
        Run(2);
        Assert.Equal("sad", Tunes());
    }
}
