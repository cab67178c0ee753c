using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Random artifacts that the player doesn't have yet, for the heroes whom they have.</summary>
public sealed class Artifacts : RandomNewItem
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Artifact, 0, count);

    public static IEnumerable<ArtifactInfo> FindLacking(CallContext context) => context.server.records.gear.all.OfType<ArtifactInfo>()
        .Where(artifact => !context.person.gearKinds.Contains(artifact.clientId)
            && context.person.heroes.Exists(hero => artifact.IsFor(hero.clientId)));

    /// <summary>Artifacts that the player lacks, but could use at once with the heroes and cards that they have.</summary>
    public static IEnumerable<ArtifactInfo> FindUseful(CallContext context)
    {
        var (person, records) = (context.person, context.server.records);
        SlotSkillInfo[] skills =
        [
            .. person.cards.Select(card => records.FindCard(card.clientId)?.skill).OfType<SlotSkillInfo>(),
            .. person.heroes.SelectMany(hero => records.FindHero(hero.clientId)?.talentSkills ?? [])
                .Select(own => own.skill?.skill).OfType<SlotSkillInfo>(),
        ];
        return FindLacking(context).Where(artifact => artifact.IsGoodFor(skills)
            && person.heroes.Exists(hero => Bag.CanWear(context.economy, hero, artifact)));
    }

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(CallContext context)
        => from artifact in context.NeverOpens(FeatureId.Gear) ? [] : FindLacking(context)
           select (GiftKinds.Make(GiftType.Artifact, artifact.clientId, 1), new Action(() => context.Store(artifact.clientId)));
}
