namespace Zt.Orv;

/// <summary>The SDK's screens. Each address is known by its index in the native library.</summary>
public interface IOrvUi
{
    int GetUiUri(string action);
    bool Launch(int uri);
    int GetCurrentView();
    void CloseAllView();
    bool IsShow();
    void RemoveUri(int uri);
    string? GetAction(int uri);
    bool ContainsParameter(int uri, string key);
    string? GetParameter(int uri, string key);
    void SetParameter(int uri, string key, string val);
}
