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

/// <summary>A number that changes another number, such as the bonus of a skill. It is constant, or drawn at random each time it is used.</summary>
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

    /// <summary>Undoes <see cref="Eval"/>. This only works if the value is constant, and was added or multiplied.</summary>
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
