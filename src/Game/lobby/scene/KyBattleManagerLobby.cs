using System.Collections;
using common;
using Main.Common;
using Network.WebSocket;
using static Vandrix.KyLobbyNetworkController;

namespace Vandrix;

/// <summary>
/// Runs the lounge, a battle in which nobody fights: it enters the chat room, and keeps the heroes in step with those who are in there.
/// </summary>
public sealed partial class KyBattleManagerLobby : KyBattleManagerBase
{
    private const string VoiceBank = "main", SoundBank = "lobby";

    /// <summary>Where the lounge is, what it plays, and since when; none before it has been joined.</summary>
    private StageInfo? m_stageInfo;

    /// <summary>In milliseconds.</summary>
    public long StartRoomUnixTime => m_stageInfo?.startRoomUnixTime ?? ServerDateTime.Now().ToUnixTime() * 1000L;

    /// <summary>An unknown tune changes nothing.</summary>
    public void ChangeBgm(int aBgmId)
    {
        if (KyMasterDataSoundBgm.GetById(aBgmId) is not { } tune) return;
        m_bgmRecordLink = tune;
        KyAudioManager.PlayBgm(tune.bgm_file);
    }

    protected override void _onStart()
    {
        ShowLoadingMark(true);
        KySceneManager.Instance.SetStateBlackOut();
        KyAudioManager.LoadVoice(VoiceBank, null);
        KyAudioManager.LoadSE(SoundBank, null);
        ListenToLounge();
        if (MainContentViewManager.IsValid) MainContentViewManager.Instance.Initialize();
        KyBattleGuiAdvice.StopLoadingTips();
        StartRoutine(StateOpen());
    }

    protected override void _onUpdate()
    {
        float dt = Time.UnscaledDelta;
        UpdatePlayerSync(dt);
        UpdateMovableObject(dt);
    }

    /// <summary>The rules of a custom battle stay: the player may be on the way into it.</summary>
    protected override void _onDestroy()
    {
        StopListeningToLounge();
        Reset();
    }

    private IEnumerator StateOpen()
    {
        StartRoutine(StateLimitStart());
        yield return WaitFor(KyLobbyEffectManager.Instance.PreLoadEffect());
        if (KyGameStatus.Instance.lobbyRoom is { } room) yield return StateStartLobby(room);
        else
        {
            ShowLoadingMark(false);
            ShowLoadError();
        }
    }

    private void ListenToLounge()
    {
        UdpActionCallback += OnUdpAction;
        UdpMltSyncHeroCallback += OnUdpMltSyncHero;
        UdpMltCreateSkillObjectCallback += OnUdpMltCreateSkillObject;
        UdpMltSyncSkillObjectCallback += OnUdpMltSyncSkillObject;
        UdpMltSyncMovableObjectCallback += OnUdpMltSyncMovableObject;
        UdpResJoinChatRoomCallback += OnUdpResJoinChatRoom;
        UdpChangeHostCallback += OnUdpChangeHost;
        UdpGameLostCallback += OnUdpGameLost;
        UdpNotJoinedCallback += OnUdpNotJoined;
        UdpMltThrowAlchemyItemCallback += OnUdpMltThrowAlchemyItem;
        UdpMltPlayThrowAnimationCallback += OnUdpMltPlayThrowAnimation;
    }

    private void StopListeningToLounge()
    {
        UdpActionCallback -= OnUdpAction;
        UdpMltSyncHeroCallback -= OnUdpMltSyncHero;
        UdpMltCreateSkillObjectCallback -= OnUdpMltCreateSkillObject;
        UdpMltSyncSkillObjectCallback -= OnUdpMltSyncSkillObject;
        UdpMltSyncMovableObjectCallback -= OnUdpMltSyncMovableObject;
        UdpResJoinChatRoomCallback -= OnUdpResJoinChatRoom;
        UdpChangeHostCallback -= OnUdpChangeHost;
        UdpGameLostCallback -= OnUdpGameLost;
        UdpNotJoinedCallback -= OnUdpNotJoined;
        UdpMltThrowAlchemyItemCallback -= OnUdpMltThrowAlchemyItem;
        UdpMltPlayThrowAnimationCallback -= OnUdpMltPlayThrowAnimation;
    }
}
