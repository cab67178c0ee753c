using VL2.Gameplay.Modules.AI.Impl;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Tasks;

/// <summary>An attack from several buildings. Who has the longest way leaves first, so that all arrive together.</summary>
public sealed class AttackPoint(AIQuorne bot, List<MoveUnitsData> sends)
    : TaskBase(bot, sends.Select(send => new SourceTimer(send, sends.Max(other => other.timeToIncome) - send.timeToIncome)))
{
    public override void AdvanceTick(float deltaTime)
    {
        if (bot.orders.enableAttackTesting && sources.Exists(source => source.timer <= deltaTime) && !IsStillPromising()) sources.Clear();
        base.AdvanceTick(deltaTime);
    }

    /// <summary>Whether the attackers are still strong enough. Buildings that are about to fall can't be relied on.</summary>
    private bool IsStillPromising()
        => !bot.board.IsFriendly(target) && sources.Where(source => bot.board.Owns(source.send.source) && source.send.source.fullDefense > 0)
            .Sum(source => source.send.count * source.send.source.point.owner.strength.wholeAttack) >= target.fullDefense;
}
