using VL2.Database;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The giant who joins the battle on some maps.</summary>
public sealed class GorvakConfig : DataAsset
{
    public bool isEnabled;
}
