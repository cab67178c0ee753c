namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Lets skills disable the building. It then produces no units and doesn't work as a tower or forge.</summary>
public sealed class BuildingShutdown(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.standstillValues;

    public bool isDisabled => values.disabledByModCount > 0;

    /// <summary>Disables the building until <see cref="EnableByModificator"/> has been called once for each call of this method.</summary>
    public void DisableByModificator()
    {
        values.disabledByModCount++;
        point.owner.smithies.OnPointDeactivated(point.buildingInfo);
    }

    public void EnableByModificator()
    {
        ref var count = ref values.disabledByModCount;
        count = int.Max(count - 1, 0);
        if (count == 0) point.owner.smithies.OnPointActivated(point.buildingInfo);
    }

    /// <summary>Disables the building for this many seconds. A freeze that already lasts longer isn't shortened.</summary>
    public void FreezeByModificator(float time)
    {
        if (!values.frozen) DisableByModificator();
        values.frozen = true;
        values.freezeTimer = MathF.Max(values.freezeTimer, time);
    }

    /// <summary>Ends the freeze, if the building is frozen.</summary>
    public void StopFreeze()
    {
        if (!values.frozen) return;
        values.frozen = false;
        values.freezeTimer = 0;
        EnableByModificator();
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (!values.frozen) return;
        values.freezeTimer -= deltaTime;
        if (values.freezeTimer <= 0) StopFreeze();
    }

    public struct Values
    {
        public int disabledByModCount;
        public float freezeTimer;
        public bool frozen;
    }
}
