namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>While an effect disables a building, it produces nothing and gives its owner no bonuses.</summary>
public sealed class BuildingStandstill(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.standstillValues;

    public bool isDisabled => values.disabledByModCount > 0;

    /// <summary>Disables the building until it has been enabled as often as it was disabled.</summary>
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

    /// <summary>Disables the building for some time. If there are several freezes, the longest one counts.</summary>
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
