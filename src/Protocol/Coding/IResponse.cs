namespace VL2.ServerApi;

public interface IResponse
{
    Error? error { get; set; }

    /// <summary>Offers can come with any answer.</summary>
    OffersTO? offers { get; }
}
