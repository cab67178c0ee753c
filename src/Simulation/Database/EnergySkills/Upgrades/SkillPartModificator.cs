namespace VL2.Database.EnergySkills;

/// <summary>Changes all parts of a skill that are of type T. <see cref="SkillData.GetParts"/> lists the parts.</summary>
public abstract class SkillPartModificator<T> : SkillDataModificatorBase where T : class
{
    public sealed override bool Apply(SkillData skill)
    {
        var parts = skill.GetParts().OfType<T>().ToList();
        foreach (var part in parts) Change(part);
        return parts.Count > 0;
    }

    protected abstract void Change(T part);
}

/// <summary>Changes a number.</summary>
/// <param name="change">Replaces the number of the part by the result of the function.</param>
public abstract class SkillDataModificatorSimple<T>(Action<T, Func<float, float>> change) : SkillPartModificator<T> where T : class
{
    public Operation operation = Operation.Set;
    public float value;

    public override bool isNumber => true;

    public override float ChangeNumber(float number) => Operate(number, value, operation);

    public sealed override float Read(SkillData skill)
    {
        var largest = 0f;
        foreach (var part in skill.GetParts().OfType<T>()) change(part, number =>
        {
            largest = float.Max(largest, number);
            return number;
        });
        return largest;
    }

    protected sealed override void Change(T part) => change(part, ChangeNumber);
}

/// <summary>Sets a value, which can be of any type.</summary>
public abstract class SkillDataModificatorSetting<T, TValue>(Action<T, TValue> set) : SkillPartModificator<T> where T : class
{
    public TValue value = default!;

    protected sealed override void Change(T part) => set(part, value);
}

/// <summary>Changes a number that is fixed in some effects, and chosen at random between two values in others.</summary>
public abstract class SkillDataModificatorMinMax<T> : SkillPartModificator<T> where T : class
{
    public Operation operation = Operation.Set;
    public ValueType valueType;
    public float value;

    // The upgrade's values for the lower and the upper limit of a random number.
    public float minValue;
    public float maxValue;

    public override bool isNumber => true;

    public override float ChangeNumber(float number) => Operate(number, valueType == ValueType.Range ? maxValue : value, operation);

    protected (float from, float to) ChangeRange(float from, float to) => valueType == ValueType.Single
        ? (Operate(from, value, operation), Operate(to, value, operation))
        : (Operate(from, minValue, operation), Operate(to, maxValue, operation));
}
