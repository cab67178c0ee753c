using Stage.Input;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Gameplay;

/// <summary>Somebody who plays at this machine beside the first person, with a gamepad to themselves.</summary>
public sealed class Guest(Pad pad, HeroInfo hero)
{
    public Pad pad { get; } = pad;

    public HeroInfo hero { get; set; } = hero;

    /// <param name="step">1 for the next, -1 for the one before.</param>
    public void ChangeHero(int step)
    {
        var heroes = HeroesManager.GetItems().ToList();
        hero = heroes[(heroes.IndexOf(hero) + step + heroes.Count) % heroes.Count];
    }
}
