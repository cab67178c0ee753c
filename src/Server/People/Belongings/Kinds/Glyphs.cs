using VL2.ServerApi;

namespace Server.People;

/// <summary>Glyphs raise the level of the forge. Those that aren't needed to reach its last level become gold.</summary>
public sealed class Glyphs : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Glyph, 0, count);

    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => context.NeverOpens(FeatureId.Forge) ? 0
            : Math.Clamp(context.economy.gear.forge.CountGlyphs(context.person.forge.level) - context.person.glyphs, 0, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var useful = CountUseful(grant.context, hero);
        grant.context.person.glyphs += useful;
        if (useful > 0) grant.AddToAnswer(new Glyphs { count = useful }.Show());
        grant.AddGoldFor(this, count - useful);
    }
}
