using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>The small wheel of an event, on which a player can win each prize only once.</summary>
internal sealed class SmallWheelPart() : EventPart<SmallWheel>(rules => rules.smallWheel)
{
    public override void Show(ChallengeItemTO record) => record.smallWheel = new()
    {
        spinCost = new() { eventTokens = new() { challengeId = occurrence.rules.number, count = rules.tokens } },
        exclusionsCount = rules.exclusions,
        items = [.. rules.fields.Select((field, index) => new MiniRouletteContentItemTO.Item
        {
            claimed = seen.won.Contains(index),
            excluded = seen.leftOut.Contains(index),
            availableForExclusion = !field.stays,
            weight = field.weight,
            cargo = Cargoes.Of(context, field.reward, isTaken: seen.won.Contains(index))[0],
        })],
    };

    /// <summary>Leaves out some prizes. The player can't change that choice later.</summary>
    public void Exclude(int[] fields)
    {
        if (seen.leftOut.Count == rules.exclusions) throw new RefusedException(ErrorCode.ALREADY_HAVE, "The prizes to leave out were already chosen");
        var chosen = fields.ToHashSet();
        var canGo = chosen.All(field => rules.fields.ElementAtOrDefault(field) is { stays: false });
        if (!canGo || chosen.Count != rules.exclusions || fields.Length != chosen.Count)
            throw new RefusedException(ErrorCode.VALIDATION, $"Choose exactly {rules.exclusions} prizes to leave out, none of which is fixed");
        progress.leftOut = chosen;
    }

    /// <summary>Spins the wheel. Each field can be won only once.</summary>
    public RouletteDropItemResponseListTO Spin()
    {
        if (seen.leftOut.Count != rules.exclusions)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player has to choose the prizes to leave out first");
        int[] open = [.. Enumerable.Range(0, rules.fields.Length).Where(field => !seen.leftOut.Contains(field) && !seen.won.Contains(field))];
        if (open.Length == 0) throw new RefusedException(ErrorCode.ALREADY_HAVE, "All prizes of the wheel are already won");
        context.PayTokens(occurrence.rules.number, rules.tokens);
        var won = context.chance.Draw(open, field => rules.fields[field].weight);
        progress.won.Add(won);
        var reward = rules.fields[won].reward;
        return new()
        {
            cargoes = [new() { cargo = Cargoes.Of(context, reward)[0], rewardGroupId = $"{won}" }], // before Grant: afterwards it might show gold
            drops = [new() { rewardGroupId = $"{won}", dropItemResponseTO = context.Grant(reward) }],
        };
    }

    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }
}
