using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Describes rewards to clients, as they are shown on roads and in shops.</summary>
public static class Cargoes
{
    /// <summary>The fields of a <see cref="Person"/> that affect how rewards are described to that player.</summary>
    public static readonly string[] reads =
    [
        nameof(Person.heroes), nameof(Person.chosenHero), nameof(Person.cards), nameof(Person.tree), FieldVersions.Runes,
        nameof(Person.avatars), nameof(Person.borders), nameof(Person.emotions), nameof(Person.trophies), nameof(Person.wardrobe),
        nameof(Person.skinPieces), nameof(Person.gearKinds), nameof(Person.forge), nameof(Person.glyphs), nameof(Person.shards),
        nameof(Person.season), nameof(Person.campaign), nameof(Person.events),
    ];

    /// <summary>The rewards as they are for this player. Things that the player can't use any more are shown as gold.</summary>
    /// <param name="isTaken">
    /// Whether the player has taken the rewards. Unique things, such as an avatar, are then shown as they are, although a second one would be gold.
    /// </param>
    /// <inheritdoc cref="Of(Reward, int)"/>
    public static CargoTO[] Of(CallContext context, Reward reward, int hero = 0, bool isTaken = false)
    {
        var owner = context.person.FindHero(hero);
        return Show(context, reward, ShowUse);

        CargoTO ShowUse(Belonging item)
        {
            var isShownAsTaken = isTaken && item is UniqueReward or SeasonSkin;
            return isShownAsTaken || item.CountUseful(context, owner) > 0 ? Explain(item, item.Show(context, hero)) : item.GetGold(context).Show();
        }
    }

    /// <summary>The rewards as they are for this player, even if the player can't use them any more.</summary>
    /// <inheritdoc cref="Of(Reward, int)"/>
    public static CargoTO[] OfThings(CallContext context, Reward reward, int hero)
        => Show(context, reward, item => Explain(item, item.Show(context, hero)));

    /// <param name="hero">The number of the hero whom the rewards are for; 0 if they aren't for a certain hero.</param>
    public static CargoTO[] Of(Reward reward, int hero = 0) => Show(reward, item => Explain(item, item.Show(hero)));

    private static CargoTO Explain(Belonging item, CargoTO shown)
    {
        shown.text = item.text;
        return shown;
    }

    /// <summary>Moves the last thing to the front, since players recognise the reward by it.</summary>
    public static CargoTO[] PutLastFirst(CargoTO[] things) => [.. things.TakeLast(1), .. things.SkipLast(1)];

    private static CargoTO[] Show(CallContext context, Reward reward, Func<Belonging, CargoTO> show)
        => GiftKinds.Sum(Show(LevelShare.ToGold(context, reward), show));

    private static CargoTO[] Show(Reward reward, Func<Belonging, CargoTO> show) => [.. reward.Where(item => item.count > 0).Select(show)];
}
