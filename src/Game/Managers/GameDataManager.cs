using System.Collections;
using VL2.Database;

namespace VL2.Managers;

/// <summary>Brings the numbers that overrule those of the records, when the game starts.</summary>
public sealed class GameDataManager : BaseManager<GameDataManager>
{
    public override IEnumerator Initialize(Action? callback)
    {
        NumberTable.Load();
        return base.Initialize(callback);
    }
}
