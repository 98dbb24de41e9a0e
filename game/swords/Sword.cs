namespace AshenBloom.Game;

/// <summary>One of the swords; its number is its place in <see cref="All"/>.</summary>
/// <param name="Attack">At level 0.</param>
/// <param name="Need">Hero level from which on it can be wielded.</param>
/// <param name="NeedWithRelic">The same for the owner of the merchant's relic "i".</param>
/// <param name="Iron">What forging it begins at; 0 for swords that are never forged.</param>
internal sealed record Sword(long Attack, int Need, int NeedWithRelic, int Iron)
{
    /// <summary>The demon king's own: won, not forged.</summary>
    public const int King = 62;

    public static readonly Sword[] All =
    [
        new(8, 1, 1, 0), // 0
        new(17, 3, 2, 8),
        new(33, 5, 4, 12),
        new(57, 7, 5, 16),
        new(91, 9, 6, 23),
        new(141, 11, 8, 32),
        new(214, 14, 10, 45),
        new(319, 17, 12, 63),
        new(473, 20, 14, 89),
        new(696, 24, 16, 124),
        new(1020, 28, 19, 174), // 10
        new(1491, 32, 22, 226),
        new(2177, 36, 25, 293),
        new(3173, 40, 28, 381),
        new(4622, 45, 32, 496),
        new(6729, 50, 35, 644),
        new(9792, 55, 38, 838),
        new(14246, 60, 42, 1089),
        new(20722, 65, 45, 1416),
        new(30137, 70, 49, 1840),
        new(43827, 75, 53, 2393), // 20
        new(63732, 80, 56, 3110),
        new(92673, 86, 60, 4043),
        new(134752, 92, 64, 5256),
        new(195933, 100, 70, 6833),
        new(284889, 110, 77, 8883),
        new(414228, 120, 84, 11548),
        new(602283, 130, 91, 15013),
        new(875710, 145, 101, 19517),
        new(1273263, 160, 112, 25372),
        new(1851294, 175, 122, 32984), // 30
        new(2691732, 190, 133, 42879),
        new(3913704, 210, 147, 55742),
        new(5690412, 230, 161, 72465),
        new(8273691, 250, 175, 94205),
        new(12029699, 270, 189, 122466),
        new(17490818, 290, 203, 159206),
        new(25431116, 320, 224, 206967),
        new(36976063, 350, 245, 269058),
        new(53762057, 380, 266, 349775),
        new(78168373, 420, 294, 454708), // 40
        new(113654400, 460, 322, 591120),
        new(165249983, 500, 350, 768456),
        new(240268360, 550, 385, 998993),
        new(349342756, 600, 420, 1298690),
        new(507933546, 650, 455, 1688297),
        new(738519638, 700, 490, 2194787),
        new(1073784669, 750, 525, 2853223),
        new(1561249629, 800, 560, 3709189),
        new(2270008571, 850, 595, 4821946),
        new(3300522100, 900, 630, 6268530), // 50
        new(4798856825, 1000, 700, 8149089),
        new(6977389068, 1100, 770, 10593815),
        new(10144907414, 1200, 840, 13771960),
        new(14750380897, 1300, 910, 17903548),
        new(21446596570, 1400, 980, 23274613),
        new(31182686577, 1500, 1050, 30256996),
        new(45338659628, 1600, 1120, 39334095),
        new(65921005610, 1700, 1190, 51134324),
        new(95847098614, 1800, 1260, 66474621),
        new(139358710133, 1900, 1330, 86417007), // 60
        new(202623244421, 2000, 1400, 112342110),
        new(293803704410, 2200, 1540, 0),
        new(426015371395, 2500, 1750, 146044743),
        new(617722288522, 2800, 1960, 189858166),
        new(895697318357, 3200, 2240, 246815616),
        new(1298761111618, 3600, 2520, 320860300),
        new(1883203611845, 4000, 2800, 417118390),
        new(2730645237176, 4500, 3150, 542253908),
        new(3959435593905, 5000, 3500, 704930080),
        new(5741181611162, 6000, 4200, 916409104), // 70
        new(8324713336185, 7000, 4900, 1191331835) { MostLevel = 500 },
    ];

    /// <summary>Level beyond which it can't be upgraded.</summary>
    public int MostLevel { get; init; } = int.MaxValue;

    public static int Count => All.Length;
    public static int Last => Count - 1;

    public static bool Forged(int num) => num > 0 && num < Count && All[num].Iron > 0;

    /// <summary>Its name in the hero's hand. Two have changed places there.</summary>
    public static string Hand(int num) => $"weapon/{num switch { 63 => 65, 65 => 63, _ => num }:000}";
}
