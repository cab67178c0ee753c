using System.Collections;
using VL2.Database;

namespace VL2.Managers;

/// <summary>When the game starts, loads the table of numbers that replace values in the records.</summary>
public sealed class GameDataManager : BaseManager<GameDataManager>
{
    public override IEnumerator Initialize(Action? callback)
    {
        NumberOverridesFile.Load();
        return base.Initialize(callback);
    }
}
