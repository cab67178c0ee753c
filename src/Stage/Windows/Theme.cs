namespace Stage.Windows;

/// <summary>Colours, type sizes, radii, gaps and timings of the whole interface.</summary>
public static partial class Theme;
