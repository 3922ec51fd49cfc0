namespace message;

/// <summary>What every way of taking an account over asks for.</summary>
public interface ITransferRequest
{
    string transferCode { get; set; }
    string userName { get; set; }
    double latitude { get; set; }
    double longitude { get; set; }
}

public sealed partial class ReqTransferAccount : ITransferRequest;
public sealed partial class ReqTransferAccountFirst : ITransferRequest;
public sealed partial class ReqTransferAccountFromSalvage : ITransferRequest;
