namespace VL2.Extensions;

/// <summary>Marks what a match keeps as its state: records that are copied into snapshots, and their containers.</summary>
public abstract class ValuesBase;
