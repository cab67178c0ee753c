namespace VL2.ServerApi;

/// <summary>
/// For records that have many members and fill few of them: the others aren't written, and whoever reads the text finds them empty.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class LeavesOutNullsAttribute : Attribute;
