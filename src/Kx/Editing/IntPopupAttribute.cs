/// <summary>Offers whoever edits the field these values, each under its label. The running game does not read it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IntPopupAttribute(string[] arrayString, int[] array) : Attribute
{
    public string[] arrayString { get; } = arrayString;
    public int[] array { get; } = array;
}
