namespace VL2.ServerApi;

/// <summary>A part of a reward. Equal ones are shown as one, with the sum of both.</summary>
public interface ICargoItem<in T>
{
    bool IsEquals(T other);

    void Add(T other);
}
