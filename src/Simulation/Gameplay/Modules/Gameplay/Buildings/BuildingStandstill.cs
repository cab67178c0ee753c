namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>As long as an effect disables a building, nothing is made here, and its owner has nothing of it.</summary>
public sealed class BuildingStandstill(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.standstillValues;

    public bool isDisabled => values.disabledByModCount > 0;

    /// <summary>Disables the building until as many effects have enabled it again.</summary>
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

    /// <summary>Disables the building for a while. Of several freezes the longest counts.</summary>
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
