using System.Collections;
using VL2.Database;

namespace VL2.Managers;

/// <summary>Loads the numbers that override those of the records, when the game starts.</summary>
public sealed class GameDataManager : BaseManager<GameDataManager>
{
    public override IEnumerator Initialize(Action? callback)
    {
        NumberTable.Load();
        return base.Initialize(callback);
    }
}
