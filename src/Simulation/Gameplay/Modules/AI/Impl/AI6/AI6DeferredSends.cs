using System.Runtime.InteropServices;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Worker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Staggers the groups of an attack, so that they arrive together.</summary>
internal sealed class AI6DeferredSends(AI6 ai)
{
    private readonly AI6MapState mapState = ai.mapState;
    private readonly List<DeferredSendInfo> deferredSendInfos = new(ai.mapState.count * ai.mapState.count);

    /// <summary>
    /// Sends the groups that are due. If the building of a group was lost or has too few units, the remaining groups of the attack are cancelled.
    /// </summary>
    public void Update(float elapsed)
    {
        var sends = CollectionsMarshal.AsSpan(deferredSendInfos);
        foreach (ref var send in sends)
        {
            if (send.markedForDestroy) continue;
            send.timeBeforeSend -= elapsed;
            if (send.timeBeforeSend > 0) continue;
            send.markedForDestroy = true;
            if (send.sourcePoint.owner == ai.player && (int)send.sourcePoint.garrison.value >= send.units)
                AI6Shared.InvokeSend(send.sourcePoint, send.targetPoint, send.units, ai);
            else Drop(send.batchId);
        }
        foreach (ref readonly var send in sends)
            if (send.markedForDestroy) mapState.AdjustReservedUnits(send.sourcePoint, -send.units);
        deferredSendInfos.RemoveAll(send => send.markedForDestroy);
    }

    private void Drop(int batchId)
    {
        foreach (ref var send in CollectionsMarshal.AsSpan(deferredSendInfos)) send.markedForDestroy |= send.batchId == batchId;
    }

    /// <summary>Plans an attack. The group with the longest route is sent without delay.</summary>
    public void Add(PointInfo target, List<AttackDefendSendInfo> sendInfos)
    {
        var farthest = 0f;
        foreach (var plan in sendInfos) farthest = float.Max(farthest, plan.distance);
        var batchId = ((int)ai.battle.tick << 8) | (target.index & 255);
        foreach (var (source, units, distance) in sendInfos)
        {
            deferredSendInfos.Add(new()
            {
                batchId = batchId,
                sourcePoint = source,
                targetPoint = target,
                units = units,
                timeBeforeSend = (farthest - distance) / ai.player.strength.GetUnitsSpeed(),
            });
            mapState.AdjustReservedUnits(source, units);
        }
    }

    private struct DeferredSendInfo
    {
        /// <summary>The id of the attack, shared by all its groups.</summary>
        public int batchId;
        public PointInfo sourcePoint;
        public PointInfo targetPoint;
        public int units;
        public float timeBeforeSend;
        public bool markedForDestroy;
    }
}
