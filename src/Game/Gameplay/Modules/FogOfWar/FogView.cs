using KX;
using Stage.Drawing;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>Mist, or darkness at night. Where the player sees something it is wiped away.</summary>
internal sealed class FogView(Pictures pictures, Sight sight, MapLight light) : Veil(pictures)
{
    private static readonly Color night = Color.Parse("#0b0f2a").WithAlpha(0.7f), mist = Color.Parse("#5b6f7d").WithAlpha(0.66f);

    protected override Color color => light == MapLight.Night ? night : mist;

    protected override void WipeSpots() => sight.ForEachSeen((place, strength) => Wipe(place, strength));
}
