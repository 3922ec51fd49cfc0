/*
 * Drives an online battle frame by frame: _onUpdate moves the game on, sends the local heroes'
 * state, watches the connection and counts down the input penalty. UpdateBattle runs the countdown
 * before the start and the clock after it, and does nothing once the game has ended or is
 * abandoned. The host also looks for the end and sends the game state about twice a second.
 * Handlers are bound before the battle starts from the lobby and unbound on destruction.
 */
using Network.WebSocket;
using static structure.SyncGame.BattleResult;

namespace Vandrix;

/// <summary>An online battle as one of its players lives it. All clients run the clock; the host alone ends the game.</summary>
public sealed partial class KyBattleManager : KyBattleManagerBase
{
    private const float GameSyncInterval = 0.5f;
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red;

    public override bool IsAbandoned => m_isGameLost || m_isExitBattle || KyBattleController.IsGameLost;

    public override void InitMasterDataParam()
    {
        base.InitMasterDataParam();
        // If the record is missing, the pattern does not match and custom battles go without the
        // suspension penalty.
        m_isEnableSuspendPenaltyForCustomBattle = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_PENALTY_FOR_CUSTOM) is { param1: not 0 };
    }

    /// <param name="dt">the frame's unscaled time</param>
    public void UpdateBattle(float dt)
    {
        if (m_syncGame is null || m_syncGame.isEnded || IsAbandoned) return;
        if (m_syncGame.isStarted) UpdateBattleSync(dt);
        else if (CheckBattleStartCountDown()) UpdateBattleStartCountDown(dt);
    }

    public void UpdateBattleSync(float dt)
    {
        if (!KyBattleTimeScaleManager.IsFreezeTime())
        {
            // After a conquest the setting becomes the clock's speed: at 0.5 a frame of 0.02 s
            // takes off 0.01 s, at 0 the clock stands still.
            float pace = KyBattleController.IsEnableTimeAfterConquered() ? m_timeAfterConquered : 1;
            m_syncGame!.time = MathF.Max(m_syncGame.time - KyGameTimer.Game.deltaTime * pace, 0);
        }
        m_isResultCutting = false;
        // This also counts on clients that are not the host, so one that takes over the role can
        // send at once.
        m_sendGameSyncTimer += dt;
        if (!KyBattleController.IsHost()) return;

        // Conquest is tested before the clock, so it takes precedence over a clock that runs out
        // in the same frame.
        bool endsByConquest = m_timeAfterConquered == 0;
        if (endsByConquest && KyBattleController.IsAllLandDestroyed(Blue)) End(Blue);
        else if (endsByConquest && KyBattleController.IsAllLandDestroyed(Red)) End(Red);
        else if (GameTimer <= 0) End(KyGameDefine.GAME_RESULT_DRAW);
        else if (m_forceSendSyncGame || m_sendGameSyncTimer > GameSyncInterval) SendGameState();
    }

    protected override void _onStart()
    {
        FoxUtility.foxRecord(FoxUtility.FoxFlg.ACCESS);
        ShowLoading(true);
        KySceneManager.Instance.SetStateBlackOut();
        Bind();
        if (KyGameStatus.Instance.battleRoom is not { } room)
        {
            ShowLoading(false);
            return;
        }
        StartBattleFromLobby(room);
        KyConfigMenueWindow.RegistOnExitCallback(AskToLeave);
    }

    protected override void _onUpdate()
    {
        float dt = KyGameTimer.Game.unscaledDeltaTime;
        UpdateBattle(dt);
        UpdatePlayerSync(dt);
        WatchConnection();
        UpdateInputPenalty();
    }

    protected override void _onDestroy()
    {
        base._onDestroy();
        Unbind();
        KyNetworkController.Reset();
    }

    private static void ShowLoading(bool isShown)
    {
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.Loading(isShown);
    }

    /// <param name="winner">0 lets the lands decide</param>
    private void End(int winner)
    {
        // From now on UpdateBattle returns early, so the state sent at the bottom has to carry the
        // result already.
        m_syncGame!.isEnded = true;
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.GAME_END);
        // This has to come before WinnerGroupId is read, as the winner passed in may leave the
        // decision open.
        KyBattleController.NotifyGameEnd(winner);
        m_syncGame.result = KyBattleController.WinnerGroupId switch
        {
            Blue => RESULT_BLUE_WIN,
            Red => RESULT_RED_WIN,
            _ => RESULT_DRAW,
        };
        StartGameResult();
        SendGameState();
    }

    private void SendGameState()
    {
        KyNetworkController.SendPshSyncGame(m_pshSyncGame);
        m_sendGameSyncTimer = 0;
        m_forceSendSyncGame = false;
    }
}
