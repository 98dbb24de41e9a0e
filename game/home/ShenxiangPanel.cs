/*
 * Takes gems or red gems, turns them into blessing and draws for a gift. ChangeNum picks the size
 * of the offering, and GongFeng pays it, adds to zhufuzhi, stores that and starts the effect.
 * HanleRandomZhufu then draws with the raised blessing and may lift one entry of shenxiang_level.
 * RefreshUI redraws the gifts from those levels, and blessing_show the bar and its light.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The statue: gems offered to it raise its blessing, and now and then one of its eight gifts.</summary>
public sealed class ShenxiangPanel : Single<ShenxiangPanel>
{
    private const int gifts = 8, revivals_needed = 30;
    private const int draws = 1000, newcomer_bonus = 350;
    private const float blessing_share = 0.01f, full_blessing = 180, most_blessing = 250;
    private const float effect_time = 1, reply_time = 0.3f, grow_time = 0.3f, shrink_time = 0.2f, grown = 4 / 3f;

    // What is offered: gems, and red gems
    private static readonly (int Gems, int RedGems)[] sizes = [(1000, 200), (10_000, 2000), (50_000, 10_000), (100_000, 20_000)];

    // Companions and the dragon grow without end.
    private static readonly int[] limits = [0, 1000, 1000, 500, 500, int.MaxValue, int.MaxValue, int.MaxValue, 500];

    [Node] private Node ShenxiangPanelGo, ShenxiangPanelRevivalTip, eff, statue_speech, statue_candles;
    [Node] private Label zhufuNumText, gemGongfengText, redGemGongfengText, shenxiangSayText;
    [Node] private Picture[] shenxiang_row = new Picture[gifts + 1], statue_size = new Picture[sizes.Length + 1];
    [Node] private Picture statue_gem_btn, statue_red_gem_btn, statue_bar, statue_halo, statue_glow;

    /// <summary>
    /// The blessing gathered so far, which a win does not use up, and the index of the chosen row
    /// in sizes.
    /// </summary>
    private int zhufuzhi, size;
    private Routine? growing;

    protected override void Start()
    {
        zhufuzhi = Math.Max(0, World.Store.GetInt("ZHUFUZHI"));
        ChangeNum(0);
        blessing_show();
    }

    protected override void Frame()
    {
        // Prices are checked each frame only while the panel is open, as the player's gems may
        // change meanwhile.
        if (!ShenxiangPanelGo.Active) return;
        statue_gem_btn.Index = offer(0).Affordable ? 0 : 1;
        statue_red_gem_btn.Index = offer(1).Affordable ? 0 : 1;
    }

    private Price offer(int index) => index == 0 ? new(Currency.Gem, sizes[size].Gems) : new(Currency.RedGem, sizes[size].RedGems);

    public void OpenPanel()
    {
        sound_script.instance.pop_open_play();
        // Without 30 revivals only the tip opens, unless the player already has a gift.
        if (revival_count < revivals_needed && no_gift)
        {
            ShenxiangPanelRevivalTip.Active = true;
            return;
        }
        ShenxiangPanelGo.Active = true;
        statue_speech.Active = false;
        RefreshUI();
    }

    public void close()
    {
        sound_script.instance.score_up_play();
        ShenxiangPanelGo.Active = ShenxiangPanelRevivalTip.Active = false;
    }

    private static bool no_gift => shenxiang_level.All(level => level <= 0);

    public void ChangeNum(int index)
    {
        // An index outside the table leaves the last choice standing, so size stays valid for
        // offer.
        if (index < 0 || index >= sizes.Length) return;
        size = index;
        // The pictures are numbered from 1, the sizes from 0.
        for (int i = 0; i < sizes.Length; i++) statue_size[i + 1].Index = i == index ? 1 : 0;
        gemGongfengText.Key = $"statue.offer|{sizes[size].Gems}";
        redGemGongfengText.Key = $"statue.offer|{sizes[size].RedGems}";
    }

    /// <summary>Offers gems (0) or red gems.</summary>
    public void GongFeng(int index)
    {
        // The effect doubles as a lock: while it plays, about 1.3 seconds, no further offering is
        // taken.
        if (eff.Active) return;
        if (!offer(index).Pay()) return;
        // The smallest offering gives 100 blessing for 1000 gems, or 200 for 200 red gems.
        int blessing = index == 0 ? sizes[size].Gems / 10 : sizes[size].RedGems;
        // Added as long and capped, so the blessing can't overflow into a negative.
        zhufuzhi = (int)Math.Min((long)zhufuzhi + blessing, int.MaxValue);
        World.Store.Set("ZHUFUZHI", zhufuzhi);
        Run(HandleEffIE());
        blessing_show();
        HanleRandomZhufu(blessing);
        World.Store.Flush();
    }

    /// <summary>Of 1,000 draws, those below this one win.</summary>
    internal static float chance(int blessing, int added, bool newcomer)
    {
        float bonus = blessing * blessing_share;
        // Up to 18,000 blessing each 100 adds one point; beyond that growth is a hundred times
        // slower and stops at 250. So 10,000 gives 100, 100,000 gives 1000 * 0.01 + 180 = 190, and
        // the cap is reached at 700,000.
        if (bonus > full_blessing) bonus = MathF.Min(bonus * blessing_share + full_blessing, most_blessing);
        // The division is between whole numbers: an offering of 250 adds 2 + 1 = 3 points. Until
        // the first gift is won, 350 more are added.
        return bonus + (added / 100 + 1) + (newcomer ? newcomer_bonus : 0);
    }

    private void HanleRandomZhufu(int blessing)
    {
        // A chance of 111 wins on draws 0 to 110, about 11 percent.
        if (chance(zhufuzhi, blessing, no_gift) <= Random.Whole(0, draws)) return;
        int gift = Random.Whole(0, gifts) + 1;
        // A gift at its limit can still be drawn but rises no further.
        shenxiang_level[gift] = Math.Min(shenxiang_level[gift] + 1, limits[gift]);
        // Also puts each row back to its normal size, so an animation stopped halfway leaves no
        // row enlarged.
        RefreshUI();
        growing?.Stop();
        growing = Run(DoAnim(shenxiang_row[gift].Node));
    }

    private void RefreshUI()
    {
        int given = 0;
        for (int n = 1; n <= gifts; n++)
        {
            bool has = shenxiang_level[n] > 0;
            if (has) given++;
            var row = shenxiang_row[n];
            row.Sprite = has ? "ui/row" : "ui/row-dim";
            row.Node.Scale = new(1);
            // Each row needs a direct child with a label; First throws without one.
            var text = row.Node.Children.Select(c => c.Get<Label>()).First(l => l != null)!;
            text.Style = has ? "on-dark" : "soft";
            text.Key = has ? $"statue.{n}|{shenxiang_level[n]}" : "statue.none";
        }
        // Candles count the kinds of gift owned, not their levels.
        for (int i = 0; i < statue_candles.Children.Count; i++) statue_candles.Children[i].Active = i < given;
    }

    // Its light grows with the blessing.
    private void blessing_show()
    {
        // Full at 18,000 blessing, where the chance begins to slow; 9,000 fills half.
        float full = MathF.Min(1, zhufuzhi * blessing_share / full_blessing);
        zhufuNumText.Text = Plain.Text(zhufuzhi);
        statue_bar.Fill = full;
        statue_halo.Alpha = 0.35f + 0.6f * full;
        statue_glow.Alpha = 0.3f + 0.7f * full;
    }

    private IEnumerator DoAnim(Node row)
    {
        row.ToFront();
        for (double start = Time.Now, age; (age = Time.Now - start) < grow_time + shrink_time;)
        {
            // Grows to 4/3 in 0.3 seconds and shrinks back in 0.2; at 0.15 seconds the scale is
            // about 1.17.
            row.Scale = new(age < grow_time ? float.Lerp(1, grown, (float)age / grow_time) : float.Lerp(grown, 1, ((float)age - grow_time) / shrink_time));
            yield return Wait.NextFrame;
        }
        // The last frame of the loop may stop short of 1.
        row.Scale = new(1);
    }

    private IEnumerator HandleEffIE()
    {
        sound_script.instance.shenxiang_gongfeng_play();
        eff.Active = true;
        yield return new Wait(effect_time);
        shenxiangSayText.Key = $"statue.say.{Random.Whole(1, gifts + 1)}";
        statue_speech.Active = true;
        yield return new Wait(reply_time);
        eff.Active = false;
    }
}
