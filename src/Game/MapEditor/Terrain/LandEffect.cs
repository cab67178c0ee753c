namespace VL2.MapEditor.Terrain;

/// <summary>What has to be found anew when something on a land changes.</summary>
internal enum LandEffect
{
    Nothing,

    /// <summary>The ways of armies.</summary>
    Roads,

    /// <summary>Where anybody can walk or build at all, and with that the roads.</summary>
    Ground,
}
