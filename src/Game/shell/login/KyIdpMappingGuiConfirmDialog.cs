namespace Vandrix;

/// <summary>The questions and notices of linking an account.</summary>
public static class KyIdpMappingGuiConfirmDialog
{
    public static void OpenIdpMappingFail(int errorCode, Action retry) => throw new NotSupportedException();
}
