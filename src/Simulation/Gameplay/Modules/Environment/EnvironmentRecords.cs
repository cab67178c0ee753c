/*
 * Declares types without members of their own: two data assets, and a config class nested in a
 * static one.
 */
using VL2.Database;

namespace VL2.Gameplay.Modules.Environment
{
    public sealed class GorvakConfig : DataAsset;

    public static class MapScrollerActionBase
    {
        public class MapScrollerActionConfigBase;
    }
}

namespace VL2.Database.Map
{
    public sealed class WormConfigs : DataAsset;
}
