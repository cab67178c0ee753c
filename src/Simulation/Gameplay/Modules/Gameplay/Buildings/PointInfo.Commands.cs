using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Handles commands for the building. Whether an upgrade is possible is checked again when its command is executed.</summary>
public sealed partial class PointInfo
{
    /// <summary>Sends a command that calls <see cref="BuildingUpgrade.UpgradeTo"/>.</summary>
    public void Upgrade(BuildingInfo buildingInfo, Player newOwner, float time, int unitsCost)
        => RPC(nameof(Upgrade_RPC), (byte)buildingInfo.parameters!.type, buildingInfo.parameters.level, newOwner.index, time, unitsCost);

    // The last two parameters are the time and cost from the sender. They are ignored, since each client calculates them itself.
    internal void Upgrade_RPC(byte type, int level, int newOwnerIndex, float _1, int _2)
    {
        if (isOutmap || battle.players.GetByIndex(newOwnerIndex) is not { } newOwner) return;
        if (newOwner != owner && !(battle.players.InAlliance(newOwner, owner) && IsGift((Type)type, level))) return;
        upgrade.UpgradeTo(newOwner.buildings.GetBuildingInfo((Type)type, level), newOwner);
    }

    // Three commands for debugging.
    public void AddUnitsRemote(float count) => RPC(nameof(AddUnits_RPC), count);

    internal void AddUnits_RPC(float count) => garrison.Add(count);

    public void SetLevelRemote(int level) => RPC(nameof(SetLevel_RPC), level);

    internal void SetLevel_RPC(int level) => baseModule.SetLevel(level);

    public void SetOwnerRemote(Player owner) => RPC(nameof(SetOwner_RPC), owner.index);

    internal void SetOwner_RPC(int playerIndex)
    {
        if (battle.players.GetByIndex(playerIndex) is { } player) capture.Catch(player);
    }

    /// <summary>Whether the building can be turned into this type and level as a gift to an ally. Only a village of level 1 is possible.</summary>
    private bool IsGift(Type type, int level) => type == Type.House && level == 1 && parameters.upgrades is { Length: > 0 };
}
