/*
 * Carries the outcome of an operation as domain, code, detail code and message, set by a
 * constructor or replaced together by Init; IsSuccess looks at the code alone, so neither message
 * nor detail code can make a result a failure.
 */
namespace Vandrix;

/// <summary>How an operation of the platform's SDK went. The code 0 is success, whatever else it holds.</summary>
public sealed partial class ORVResult(string? domain, int code, int detailCode, string? message)
{
    private string? domain = domain;
    private int code = code, detailCode = detailCode;
    private string? message = message;

    public ORVResult(string? domain, int code, string? message) : this(domain, code, 0, message) { }
    /// <summary>
    /// Leaves the code at 0, so such a result counts as a success until Init gives it another.
    /// </summary>
    public ORVResult(string? domain) : this(domain, 0, 0, null) { }

    public static ORVResult CreateNotSupportPlatformSuccessResult(string domain) => new(domain, 0, ORVStringRes.NotSupportedAlwaysSuccess);

    /// <summary>
    /// Changes this object in place, so whoever already holds it sees the new outcome.
    /// </summary>
    public void Init(string? domain, int code, int detailCode, string? message) =>
        (this.domain, this.code, this.detailCode, this.message) = (domain, code, detailCode, message);

    public bool IsSuccess() => code == ORVResultCode.ORV_RESULT_CODE_SUCCESS;
    public string? GetDomain() => domain;
    public int GetCode() => code;
    public int GetDetailCode() => detailCode;
    public string? GetMessage() => message;
    public string? GetDetail() => message;
    public override string ToString() => $"ORVResult [Domain={domain}, Code={code:X}, DetailCode={detailCode:X}]";

    /// <summary>Those that this side gives; the native side has more.</summary>
    public static class ORVResultDomain
    {
        public const string LOGINSERVICE = "LOGINSERVICE", PAYMENTSERVICE = "PAYMENTSERVICE";
    }
}
