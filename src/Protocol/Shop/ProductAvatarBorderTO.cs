namespace VL2.ServerApi;

public sealed class ProductAvatarBorderTO : ProductTO
{
    public int borderId;
}
