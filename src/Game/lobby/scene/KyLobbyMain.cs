namespace Vandrix;

/// <summary>The middle of the lounge: it knows the managers that the scene has, and the player's own hero.</summary>
public sealed class KyLobbyMain : Singleton<KyLobbyMain>
{
    // Set by the scene
    public KyLobbyController m_lobbyController = null!;
    public KyLobbyPlayerManager m_lobbyPlayerManager = null!;
    public KyLobbyFactory m_lobbyFactory = null!;
    public KyLobbyPushManager m_pushManager = null!;
    public KyLobbyStageManager m_stageManager = null!;
    public KyLobbyPlayerStatusManager m_playerStatusManager = null!;

    private KyLobbyHeroControl? m_ownerHero;
    private common.LobbyPlayer? m_ownerLobbyPlayer;

    public KyLobbyController LobbyControllerLink => m_lobbyController;
    public KyLobbyPlayerManager LobbyPlayerManagerLink => m_lobbyPlayerManager;
    public KyLobbyFactory LobbyFactoryLink => m_lobbyFactory;
    public KyLobbyPushManager LobbyPushManagerLink => m_pushManager;
    public KyLobbyStageManager LobbyStageManagerLink => m_stageManager;
    public KyLobbyPlayerStatusManager LobbyPlayerStatusManagerLink => m_playerStatusManager;

    /// <summary>The start is over, and the chat room is not being joined again.</summary>
    public bool IsReadyLobbySystem { get; set; }

    /// <summary>None until <see cref="Init"/>.</summary>
    public KyLobbyHeroControl? OwnerHero => m_ownerHero;

    /// <inheritdoc cref="OwnerHero"/>
    public common.LobbyPlayer? OwnerLobbyPlayer => m_ownerLobbyPlayer;

    public void Init(KyLobbyHeroControl aOwnerHero)
    {
        m_ownerHero = aOwnerHero;
        m_ownerLobbyPlayer = (aOwnerHero.BattlePlayer as KyLobbyPlayer)?.LobbyPlayerLink;
        m_playerStatusManager.Init(aOwnerHero);
        if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.Init(aOwnerHero);
    }
}
