using System.Reactive.Linq;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// A hero's frame in the lounge, and what becomes of one that falls off the stage.
public sealed partial class KyLobbyHeroControl
{
    /// <summary>The cameras that are for fights. Of the row from 1981 to 1989 only those in the middle are for the lounge.</summary>
    private static readonly HashSet<int> s_fightCameras =
    [
        225, 230, 235, 290, 1199, 1220, 1225, 1530, 1556, 1557, 1558, 1559, 1617, 1711, 1802, 1831, 1936, 1946, 1947, 1981, 1982, 1983, 1989,
        2009, 2080, 2085,
    ];

    /// <summary>What changes the way in which a hero moves.</summary>
    private static readonly MASTER_CARD_ID[] s_lentMoves =
    [
        SKILL_DASH_JUMP, SKILL_INVISIBILITY_WHEN_DASHING, SKILL_MODE_CHANGE_NH_SG, SKILL_MODE_CHANGE_NH_AS, SKILL_NORMAL_ATTACK_TYPE,
        SKILL_DASH_DAMAGE_AREA, SKILL_DASH_ROLLING_ATTACK,
    ];

    private bool m_isDuringRepop;

    /// <summary>Of silence.</summary>
    private float m_elapsedTimeSinceLastSyncHero;

    /// <summary>Counts a frame of silence.</summary>
    /// <returns>nothing has been heard of this hero for too long</returns>
    public bool IsStopReceivingSyncHero()
    {
        if (!IsReceivedFirstSync) return false;
        m_elapsedTimeSinceLastSyncHero += Time.Delta;
        return m_elapsedTimeSinceLastSyncHero > KyLobbyParam.Instance.TIME_TO_STOP_HERO_AFTER_SYNC_STOPS;
    }

    public void ClearElapsedTimeSinceLastSyncHero() => m_elapsedTimeSinceLastSyncHero = 0;

    /// <summary>Of the passive skills only those that change how a hero moves or looks.</summary>
    public override bool IsEnablePassiveSkill() =>
        (MASTER_CARD_ID)PassiveSkillId is HR_PASSIVE29 or HR_PASSIVE35 or HR_PASSIVE45 or HR_PASSIVE50 && base.IsEnablePassiveSkill();

    protected override void FrameStep()
    {
        if (!m_hero.IsReady() || m_isDuringRepop) return;
        float dt = m_hero.deltaTime;
        if (IsManual && Position.Y < KyLobbyParam.Instance.FALLING_HEIGHT && !BeginRepop()) return;
        UpdateWithoutFight(dt);
        Rule.EndFrame();
    }

    protected internal override void ApplyCameraOf(KyMasterDataHeroStateRecord state)
    {
        if (!s_fightCameras.Contains(state.camera_type)) base.ApplyCameraOf(state);
    }

    /// <summary>Nobody loses life here. Some of what heroes do to each other lends them their ways to move.</summary>
    protected internal override void UpdateDamage()
    {
        if (m_hero.m_receiveAttackList is not { Count: > 0 } attacks) return;
        foreach (AttackParam attack in attacks) TakeLentMoves(attack);
        attacks.Clear();
    }

    private void TakeLentMoves(AttackParam attack)
    {
        if ((MASTER_CARD_ID)attack.GetSkillRecordId() is HR_PASSIVE29 or HR_PASSIVE35 or HR_PASSIVE44 or HR_PASSIVE45 or HR_PASSIVE50 or HR_ACTION46)
            Buffs.TakeFrom(ref attack, s_lentMoves);
    }

    /// <returns>false when the lounge is being left anyway: the picture only closes</returns>
    private bool BeginRepop()
    {
        KySceneManager scenes = KySceneManager.Instance;
        if (KyLobbyNetworkUtility.IsPauseNetwork)
        {
            scenes.PlayCloseTransition();
            return false;
        }
        m_isDuringRepop = true;
        scenes.PlayCloseTransition();
        this.EveryFrame().SkipWhile(_ => !scenes.IsClosed()).Take(1).Subscribe(_ => Repop()).BindTo(this);
        return true;
    }

    private void Repop()
    {
        if (KyGameStatus.Instance.lobbyRoom is { roomType: common.ChatType.CHAT_TYPE_PUBLIC } room) EnterPublicLoungeAgain(room);
        else if (KyLobbyMain.Instance.LobbyStageManagerLink.GetHeroPopPoint() is { } point)
        {
            Warp(point.Pos with { Y = KyLobbyParam.Instance.RESPAWN_HEIGHT }, point.Rot, updateTargetPosition: false);
            KyBattleController.CancelInput();
            KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
            m_isDuringRepop = false;
        }
        else KyLobbyUtility.GoHome();
    }

    /// <summary>The lounge is loaded anew.</summary>
    private void EnterPublicLoungeAgain(KyGameStatus.LobbyRoom room)
    {
        KyLobbyNetworkUtility.PauseNetwork();
        if (KyMiniGameManager.IsValid) KyMiniGameManager.Instance.SetVisible(Main.Common.FadeType.BACKWARD_OUT, fromBanner: false);
        KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.LeaveMatchingRoomAsObservable(true)
            .SelectMany(_ => KyLobbyUtility.MovePublicLounge(KyGameStatus.Instance.LobbyServerId, room.roomId))
            .Subscribe(static _ => { },
                static error => KyLobbyUtility.ShowErrorDialogAndReloadMainScene(null, OutgameDialogManager.ReasonOf(error)))
            .BindTo(this);
    }
}
