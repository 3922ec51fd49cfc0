using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>The developers' menu as the game's code sees it. It has no entries and never opens.</summary>
public sealed class DebugMenu : Singleton<DebugMenu>
{
    /// <summary>What an entry does.</summary>
    public delegate bool DgFunc();

    /// <summary>Of a developer's button.</summary>
    public static Vector2 SIZE = Vector2.One;

    public bool MenuActive;
    public bool m_isBlockWhenDebugActive = true;

    public static bool IsActive
    {
        get => IsValid && Instance.IsMenuActive;
        set { if (IsValid) Instance.IsMenuActive = value; }
    }

    public bool IsMenuActive
    {
        get => false;
        set { }
    }

    public static IDisposable Regist(string aName, DgFunc aFunc) => Disposable.Empty;

    public static void Unregist(string aName) { }
}
