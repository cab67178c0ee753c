/// <summary>Offers whoever edits the field these texts. The running game does not read it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StringPopupAttribute(params string[] array) : Attribute
{
    public string[] array { get; } = array;
}
