using Main;

namespace Vandrix;

/// <summary>Hides an entry of the config menu, or a group of them, where it does not belong. It decides once, at its start.</summary>
public sealed class KyConfigMenuContentEnable : YbComponent
{
    /// <summary>In the home scene.</summary>
    public bool m_isEnableMain = true;
    public bool m_isEnableSingleBattle =
        true, m_isEnableMultiBattle = true, m_isEnableReplay = true, m_isEnableTrial = true, m_isEnableTutorial = true,
        m_isEnableSpectate = true, m_isEnableARReplay = true;
    public IsEnableLobbyProperty m_isEnableLobby = new();

    /// <summary>This client goes by the last of them.</summary>
    public bool m_isEnableJapan = true, m_isEnableChina = true, m_isEnableTaiwan = true;
    public bool m_isEnableStageMaker = true;

    /// <summary>A group that is shown whenever one of its children is, whatever its own flags say.</summary>
    public bool m_checkChildContentEnable;

    /// <summary>In scenes that are neither home nor battle, such as the boot scene.</summary>
    public bool m_isEnableElsewhere;

    public bool IsEnableLobbyHostOnly() => m_isEnableLobby.IsEnableHostOnly();

    public bool IsVisible()
    {
        if (m_checkChildContentEnable && Transform.Children.Any(Counts)) return true;
        if (!m_isEnableTaiwan) return false;
        if (MainControl.IsValid) return m_isEnableMain;
        return KyBattleController.IsValid ? IsVisibleInBattle() : m_isEnableElsewhere;
    }

    protected override void _onStart() => SceneObject.SetActive(IsVisible());

    private static bool Counts(Transform child)
    {
        var enable = child.GetComponent<KyConfigMenuContentEnable>();
        var entry = child.GetComponent<KyConfigMenuContentBase>();
        return (enable != null || entry != null) && (enable == null || enable.IsVisible()) && (entry == null || entry.IsVisible());
    }

    private bool IsVisibleInBattle()
    {
        if (KyBattleController.IsReplay()) return m_isEnableReplay;
        if (KyBattleController.IsTrial()) return m_isEnableTrial;
        if (KyBattleController.IsSingle()) return m_isEnableSingleBattle;
        if (KyBattleController.IsMulti()) return m_isEnableMultiBattle;
        if (KyBattleController.IsTutorial()) return m_isEnableTutorial;
        if (KyBattleController.IsSpectate()) return m_isEnableSpectate;
        if (KyBattleController.IsARReplay()) return m_isEnableARReplay;
        if (KyBattleController.IsLobby())
            return KyGameStatus.Instance.lobbyRoom is { } room && (room.IsHostUser() ? m_isEnableLobby.host : m_isEnableLobby.guest);
        return KyBattleController.IsStageMaker() && m_isEnableStageMaker;
    }

    /// <summary>To whom something is shown in a room of the lobby.</summary>
    [TemplateRecord]
    public sealed class IsEnableLobbyProperty
    {
        public bool host = true, guest = true;

        public bool IsEnableHostOnly() => host && !guest;
    }
}
