using Zt.Orv;

namespace Vandrix;

/// <summary>Gives the addresses of the SDK's own screens.</summary>
public static class ORVUiFactory
{
    internal const int NoSession = -1;

    /// <returns>null before a login or a load of the service properties</returns>
    public static ORVUiUri? GetUiUri(string action)
    {
        int index = ORVUiImpl.Instance.ui.GetUiUri(action);
        if (index != NoSession) return new ORVUiUri(index);
        ORVLog.Error("Login or LoadServiceProperties must be called.");
        return null;
    }
}
