namespace AshenBloom.Game;

/// <summary>What a suit can raise.</summary>
internal enum Bonus { Damage, HitPoints, Gold, Iron, Exp, CriticalRate, CriticalDamage, PetHeal, PetSkill, Defence, FeverTime }

/// <summary>One thing that a suit does for who wears it: so much at once, and so much more with each level.</summary>
internal readonly record struct SuitBonus(Bonus Bonus, float Level, int Worn)
{
    /// <summary>By suit, in the order in which its texts name them.</summary>
    public static readonly SuitBonus[][] All =
    [
        [],
        [new(Bonus.HitPoints, 10, 50)],
        [new(Bonus.Damage, 10, 70)],
        [new(Bonus.HitPoints, 10, 40), new(Bonus.Damage, 10, 40)],
        [new(Bonus.Gold, 10, 100), new(Bonus.Iron, 10, 50)],
        [new(Bonus.Damage, 10, 100), new(Bonus.Defence, 1, 10)],
        [new(Bonus.HitPoints, 10, 100), new(Bonus.Defence, 1, 10)],
        [new(Bonus.Damage, 10, 100), new(Bonus.CriticalDamage, 10, 100)],
        [new(Bonus.FeverTime, 0.1f, 1), new(Bonus.Damage, 10, 70)],
        [new(Bonus.CriticalRate, 1, 20), new(Bonus.CriticalDamage, 10, 200)],
        [new(Bonus.Damage, 10, 70), new(Bonus.CriticalDamage, 10, 200)],
        [new(Bonus.Exp, 5, 50)],
        [new(Bonus.PetHeal, 5, 20), new(Bonus.PetSkill, 10, 200)],
        [new(Bonus.HitPoints, 10, 80), new(Bonus.Damage, 10, 80)],
        [new(Bonus.Damage, 10, 50), new(Bonus.Gold, 10, 100)],
        [new(Bonus.Gold, 10, 50), new(Bonus.Iron, 10, 100)],
        [new(Bonus.HitPoints, 10, 70), new(Bonus.Exp, 5, 20)],
        [new(Bonus.Damage, 10, 100), new(Bonus.PetSkill, 10, 100)],
        [new(Bonus.HitPoints, 10, 100), new(Bonus.PetHeal, 5, 10)],
        [new(Bonus.Damage, 10, 70), new(Bonus.CriticalRate, 1, 20)],
        [new(Bonus.Damage, 10, 500), new(Bonus.Defence, 1, 10), new(Bonus.CriticalRate, 1, 20)],
    ];

    public float At(int level) => Level * level + Worn;
}
