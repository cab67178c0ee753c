using VL2.Gameplay.Modules;

namespace VL2.Database.Values;

/// <summary>How a value changes another one.</summary>
public enum Sign : byte
{
    Add,
    Set,
    Multiply,
}

public abstract class BaseValue
{
    public Sign sign;
}

/// <summary>
/// A number that changes another one, such as the bonus of a skill. It can be random at each use. Then it is drawn from the match's own random
/// numbers, so that all clients get the same number.
/// </summary>
public class FloatValue : BaseValue
{
    public Type valueType;
    public float value;
    public float fromValue;
    public float toValue;

    public float GetValue(IRandomModule random)
        => valueType == Type.Constant ? value : random.GetFloat(fromValue, toValue);

    public virtual float Eval(float on, IRandomModule random)
    {
        var drawn = GetValue(random);
        return sign switch { Sign.Multiply => drawn * on, Sign.Set => drawn, _ => drawn + on };
    }

    /// <summary>
    /// Reverts an addition or multiplication by a constant value. With a random value this is impossible, since another number is drawn.
    /// </summary>
    public virtual float EvalReverse(float on, IRandomModule random)
    {
        var drawn = GetValue(random);
        return sign switch { Sign.Multiply => on / drawn, Sign.Set => drawn, _ => on - drawn };
    }

    public enum Type : byte
    {
        Constant,
        RandomBetweenTwoConstants,
    }
}

/// <summary>A value that can be a percentage of the number that it changes.</summary>
public sealed class FloatWithPercentValue : FloatValue
{
    public bool valueAsPercent;

    public override float Eval(float on, IRandomModule random)
    {
        if (!valueAsPercent) return base.Eval(on, random);
        var part = GetValue(random) * on * 0.01f;
        return sign == Sign.Set ? part : on + part;
    }

    public override float EvalReverse(float on, IRandomModule random)
    {
        if (!valueAsPercent) return base.EvalReverse(on, random);
        var drawn = GetValue(random);
        if (sign != Sign.Set) return on / (drawn * 0.01f + 1);
        return drawn == 0 ? on : on / drawn / 0.01f;
    }
}
