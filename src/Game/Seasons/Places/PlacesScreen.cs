using VL2.UI;

namespace VL2.Seasons.Places;

/// <summary>All who play in this season, by their places.</summary>
public sealed partial class PlacesScreen : Container;
