extern alias game;
using game::VL2.Profiles;
using Server.People;
using VL2.Database;

namespace Server.Economy;

/// <summary>
/// Rewards can only contain things that exist: anything else would stay in players' documents forever, and nobody could say what it is.
/// </summary>
internal sealed class RewardValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var item in GetAll<Belonging>()) Expect(Exists(item), item, $"There is no such {item.name}");
    }

    /// <summary>Whether a thing exists. All kinds that aren't listed here count as existing.</summary>
    private bool Exists(Belonging item) => item switch
    {
        People.Hero hero => HasHero(hero.id),
        Souls { hero: > 0 } souls => HasHero(souls.hero),
        People.Card card => records.FindCard(card.id) != null,
        Copies { card: > 0 } copies => records.FindCard(copies.card) != null,
        Artifact artifact => records.gear.all.Any(piece => piece.clientId == artifact.id),
        Avatar avatar => records.Get<AvatarInfo>(info => info.clientId == avatar.id).Any(),
        Border border => records.Get<AvatarBorderInfo>(info => info.clientId == border.id).Any(),
        Trophy trophy => records.Get<ThingInfo>(info => info.clientId == trophy.id).Any(),
        _ => true,
    };

    private bool HasHero(int number) => records.Get<HeroInfo>(hero => hero.clientId == number).Any();
}
