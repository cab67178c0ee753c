/*
 * Adds no field of its own to the inherited value.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SpareParts : ResBase;
