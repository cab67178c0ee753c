using System.Collections;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Managers;

/// <summary>Knows who made the game.</summary>
public sealed class CreditsManager : BaseManager<CreditsManager>
{
    private CreditsInfo? info;

    public static CreditsInfo.TitlesContent[] GetTitles() => instance.info?.titles ?? [];

    public override IEnumerator InitializeLate(Action? callback)
    {
        info = DatabaseManager.GetFilteredFirst<CreditsInfo>();
        return base.InitializeLate(callback);
    }
}
