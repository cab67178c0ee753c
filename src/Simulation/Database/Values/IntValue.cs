/*
 * Adds a fixed whole number, and subtracts it again in EvalReverse.
 */
namespace VL2.Database.Values;

public struct IntValue
{
    public int value;

    public readonly int Eval(int on) => on + value;

    public readonly int EvalReverse(int on) => on - value;
}
