using KX.Content;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>A kind of match to choose. The game server says which of them there are today.</summary>
public sealed class BattleModeInfo : DatabaseServerItemInfo<BattleModeInfo>
{
    /// <summary>0 stands for all of its kind that have no record of their own.</summary>
    public int subClientId;
    public BattleType battleType;

    /// <summary>What stands on the button that begins it.</summary>
    public LocalizationKey battleButtonKey = "Match|Play";

    /// <summary>It begins as soon as it is chosen.</summary>
    public bool openTargetWindow;

    /// <summary>Whoever misses one of these can't play it yet.</summary>
    public FeatureInfo[] requiredFeatures = [];

    /// <summary>How large it stands among the others.</summary>
    public Size visualSize = Size.Small;
    public Poster poster = new();

    /// <summary>There something waits for whoever looks at it for the first time.</summary>
    public string placement => $"{Placements.Mode}{clientId}";

    public enum Size
    {
        Large,
        Small,
    }
}
