namespace VL2.Database.EnergySkills;

/// <summary>
/// Changes all parts of a skill that are of one kind: the skill itself, its elements, their filters, effects and looks, and the
/// conditions that end them.
/// </summary>
public abstract class SkillPartModificator<T> : SkillDataModificatorBase where T : class
{
    public sealed override void Apply(SkillData skill)
    {
        foreach (var part in SkillParts.Find(skill))
            if (part is T found) Change(found);
    }

    protected abstract void Change(T part);
}

/// <summary>Changes a number.</summary>
/// <param name="change">Gives the part what has become of its number.</param>
public abstract class SkillDataModificatorSimple<T>(Action<T, Func<float, float>> change) : SkillPartModificator<T> where T : class
{
    public Operation operation = Operation.Set;
    public float value;

    protected sealed override void Change(T part) => change(part, number => Operate(number, value, operation));
}

/// <summary>Sets something that isn't a number.</summary>
public abstract class SkillDataModificatorSetting<T, TValue>(Action<T, TValue> set) : SkillPartModificator<T> where T : class
{
    public TValue value = default!;

    protected sealed override void Change(T part) => set(part, value);
}

/// <summary>Changes a number that some effects have once, and others draw between two.</summary>
public abstract class SkillDataModificatorRange<T> : SkillPartModificator<T> where T : class
{
    public Operation operation = Operation.Set;
    public ValueType valueType;
    public float value;

    // For the two between which it is drawn.
    public float minValue;
    public float maxValue;

    protected float ChangeSingle(float number) => Operate(number, valueType == ValueType.Range ? maxValue : value, operation);

    protected (float from, float to) ChangeRange(float from, float to) => valueType == ValueType.Single
        ? (Operate(from, value, operation), Operate(to, value, operation))
        : (Operate(from, minValue, operation), Operate(to, maxValue, operation));
}

file static class SkillParts
{
    public static IEnumerable<object> Find(SkillData skill)
    {
        yield return skill;
        foreach (var element in skill.items)
        {
            yield return element;
            if (element.filter != null) yield return element.filter;
            foreach (var looks in element.visualEffects) yield return looks;
            foreach (var effect in element.modificators)
            {
                yield return effect;
                foreach (var looks in effect.visualEffects) yield return looks;
            }
            foreach (var condition in element.deactivateConditionsInfo) yield return condition;
        }
    }
}
