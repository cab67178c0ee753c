using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <summary>The parts of a person by which rewards are shown to them. Whatever tells of rewards reads these.</summary>
    public static readonly string[] reads =
    [
        nameof(Person.heroes), nameof(Person.chosenHero), nameof(Person.cards), nameof(Person.tree), PartVersions.Runes,
        nameof(Person.avatars), nameof(Person.borders), nameof(Person.emotions), nameof(Person.trophies), nameof(Person.wardrobe),
        nameof(Person.skinPieces), nameof(Person.gearKinds), nameof(Person.forge), nameof(Person.glyphs), nameof(Person.shards),
        nameof(Person.season), nameof(Person.campaign), nameof(Person.events),
    ];

    /// <summary>Rewards as a person gets them: some grow with the person, and what is of no use to them any more is gold.</summary>
    /// <param name="isTaken">What nobody takes twice, such as a look, is shown as the thing that it was.</param>
    /// <inheritdoc cref="Of(Reward, int)"/>
    public static CargoTO[] Of(Turn turn, Reward reward, int hero = 0, bool isTaken = false)
    {
        var owner = turn.person.FindHero(hero);
        return Show(turn, reward, ShowUse);

        CargoTO ShowUse(Belonging some)
        {
            var isShownAsTaken = isTaken && some is Unique or SeasonSkin;
            return isShownAsTaken || some.CountUseful(turn, owner) > 0 ? Explain(some, some.Show(turn, hero)) : some.GetGold(turn).Show();
        }
    }

    /// <summary>
    /// Rewards as the things themselves, also for somebody who has enough of them. So they are shown where nobody gets gold instead.
    /// </summary>
    /// <inheritdoc cref="Of(Reward, int)"/>
    public static CargoTO[] OfThings(Turn turn, Reward reward, int hero) => Show(turn, reward, some => Explain(some, some.Show(turn, hero)));

    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(Reward reward, int hero = 0) => Show(reward, some => Explain(some, some.Show(hero)));

    private static CargoTO Explain(Belonging some, CargoTO shown)
    {
        shown.text = some.text;
        return shown;
    }

    /// <summary>Lets players know a place by the last thing that lies there, such as a chest.</summary>
    public static CargoTO[] PutLastFirst(CargoTO[] things) => [.. things.TakeLast(1), .. things.SkipLast(1)];

    private static CargoTO[] Show(Turn turn, Reward reward, Func<Belonging, CargoTO> show)
        => GiftTable.Sum(Show(LevelShare.ToGold(turn, reward), show));

    private static CargoTO[] Show(Reward reward, Func<Belonging, CargoTO> show) => [.. reward.Where(some => some.count > 0).Select(show)];
}
