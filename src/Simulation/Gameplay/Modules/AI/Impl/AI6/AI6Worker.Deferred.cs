using System.Runtime.InteropServices;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Groups of one attack set out one after the other, so that they arrive together.</summary>
public partial class AI6Worker
{
    private readonly List<DeferredSendInfo> deferredSendInfos = new(mapState.count * mapState.count);

    /// <summary>Sends whose time has come. If one of an attack can't go, those who haven't left yet stay at home, too.</summary>
    public void Update(float elapsed)
    {
        var sends = CollectionsMarshal.AsSpan(deferredSendInfos);
        foreach (ref var send in sends)
        {
            if (send.markedForDestroy || (send.timeBeforeSend -= elapsed) > 0) continue;
            send.markedForDestroy = true;
            if (send.sourcePoint.owner == player && (int)send.sourcePoint.garrison.value >= send.units)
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

    /// <summary>The farthest leaves at once.</summary>
    private void Defer(PointInfo target)
    {
        var farthest = 0f;
        foreach (var plan in sendInfos) farthest = float.Max(farthest, plan.distance);
        var batchId = ((int)player.battle.tick << 8) | (target.index & 255);
        foreach (var (source, units, distance) in sendInfos)
        {
            deferredSendInfos.Add(new()
            {
                batchId = batchId,
                sourcePoint = source,
                targetPoint = target,
                units = units,
                timeBeforeSend = (farthest - distance) / player.strength.GetUnitsSpeed(),
            });
            mapState.AdjustReservedUnits(source, units);
        }
    }

    private struct DeferredSendInfo
    {
        /// <summary>The same for all of one attack.</summary>
        public int batchId;
        public PointInfo sourcePoint;
        public PointInfo targetPoint;
        public int units;
        public float timeBeforeSend;
        public bool markedForDestroy;
    }
}
