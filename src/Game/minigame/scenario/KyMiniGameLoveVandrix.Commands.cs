/*
 * Runs a story one command at a time: ExecCommand fetches the record at an index and hands it to
 * the branch for its kind. Most effects are only started and count as done at once, while
 * messages, waits, choices and the little game return false until they are finished, and so are
 * called again with the same index. Between those calls the progress is kept in the wait indexes,
 * the game status and the lock timer, or in the window and choice objects themselves. Choices and
 * a game over move the story by writing m_masterDataIndex, which the interpreter then raises by
 * one.
 */
using static Vandrix.MASTER_LOVEVANDRIX_ID;

namespace Vandrix;

// What each command of a story does.
public sealed partial class KyMiniGameLoveVandrix
{
    private const float DimmedAlpha = 0.7f;

    /// <summary>Where the line or the little game stands that was started last.</summary>
    private int m_messageWaitIndex, m_gameWaitIndex;
    /// <summary>
    /// WAIT_GAME lets taps through to the window; LOCK holds them back after a failed tap until
    /// WaitForUnlock has counted to m_waitLock.
    /// </summary>
    private GameStatus m_gameStatus;
    private float m_lockTimer;

    /// <returns>whether it is done; otherwise it wants to be called again</returns>
    public bool ExecCommand(int aIndex)
    {
        KyMasterDataLoveVandrixRecord? command = KyMasterDataLoveVandrix.GetByIndex(aIndex);
        if (command is null) return true;
        // Decided by the id alone, before the match below, which also asks for the right record
        // class.
        if ((MASTER_LOVEVANDRIX_ID)command.CommandId() == CMD_GAMEOVER) return PlayAgain();
        // Id and record class must agree. A pair that does not match, or a kind without a case
        // such as a label, falls to the default and counts as done, so the story passes over it
        // and does not stall.
        switch ((MASTER_LOVEVANDRIX_ID)command.CommandId(), command)
        {
            case (CMD_MSG, KyMasterDataLoveVandrixMessageRecord line): return ExecMessage(aIndex, line);
            case (CMD_SETHERO, KyMasterDataLoveVandrixSetHeroRecord look):
                KyMiniGameLoveVandrixHero? dressed = GetTargetHero(look.target);
                if (dressed != null) dressed.ChangeImage(LOVE_VANDRIX_HERO_SPRITE_PATH, look.sprName, look.outAnimName, look.inAnimName);
                return true;
            case (CMD_PLAYHERO, KyMasterDataLoveVandrixPlayHeroRecord movement):
                KyMiniGameLoveVandrixHero? moved = GetTargetHero(movement.target);
                if (moved != null) moved.PlayAnimation(LOVE_VANDRIX_RESOURCES_PATH, movement.animName);
                return true;
            case (CMD_SETBG, KyMasterDataLoveVandrixSetBGRecord place):
                // The command is done without waiting for the picture, which is put in place
                // whenever the load delivers it.
                YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(LOVE_VANDRIX_RESOURCES_PATH + place.sprName, useMemoryCache: true)
                    .Subscribe(picture => m_imageBg.Sprite = picture).BindTo(this);
                return true;
            case (CMD_FADE, KyMasterDataLoveVandrixFadeRecord fade):
                // Only starts the fade; a later wait command of type WAIT_TYPE_FADE is what holds
                // the story until it has ended.
                ExecFade(fade.type, RateOf(fade.speedRate));
                return true;
            case (CMD_WAIT, KyMasterDataLoveVandrixWaitRecord wait): return ExecWait(wait.type);
            case (CMD_GAME, KyMasterDataLoveVandrixGameRecord game): return ExecGame(aIndex, RateOf(game.speedRate));
            case (CMD_CHOOSE, KyMasterDataLoveVandrixChooseRecord choice): return ExecChoose(choice);
            case (CMD_FLAG, KyMasterDataLoveVandrixFlagRecord flag):
                ExecFlag(flag);
                return true;
            case (CMD_TITLELOGO, KyMasterDataLoveVandrixTitleLogoRecord title):
                m_titleLogo.Play(GetText(title.textId));
                return true;
            default: return true;
        }
    }

    public void ExecFade(int aType, float aRate)
    {
        // The rate stretches the time: 2 takes twice the default and 0.5 half of it.
        float seconds = m_defaultFadeTime * aRate;
        switch ((MASTER_LOVEVANDRIX_ID)aType)
        {
            case FADE_TYPE_BLACKOUT_ALL: m_allFade.FadeOut(Color.Black, seconds, 1); break;
            case FADE_TYPE_BLACKIN_ALL: m_allFade.FadeIn(Color.Black, seconds); break;
            case FADE_TYPE_BLACKOUT_HERO: m_heroFade.FadeOut(Color.Black, seconds, 1); break;
            case FADE_TYPE_BLACKIN_HERO: m_heroFade.FadeIn(Color.Black, seconds); break;
            case FADE_TYPE_BLACKOUT_BG: m_bgFade.FadeOut(Color.Black, seconds, 1); break;
            case FADE_TYPE_BLACKIN_BG: m_bgFade.FadeIn(Color.Black, seconds); break;
            case FADE_TYPE_WHITEOUT_ALL: m_allFade.FadeOut(Color.White, seconds, 1); break;
            case FADE_TYPE_WHITEIN_ALL: m_allFade.FadeIn(Color.White, seconds); break;
            case FADE_TYPE_WHITEOUT_HERO: m_heroFade.FadeOut(Color.White, seconds, 1); break;
            case FADE_TYPE_WHITEIN_HERO: m_heroFade.FadeIn(Color.White, seconds); break;
            case FADE_TYPE_WHITEOUT_BG: m_bgFade.FadeOut(Color.White, seconds, 1); break;
            case FADE_TYPE_WHITEIN_BG: m_bgFade.FadeIn(Color.White, seconds); break;
            // Stops at DimmedAlpha where the other fades out go to 1, so the figures are darkened
            // but not fully covered.
            case FADE_TYPE_HALFBLACKOUT_HERO: m_heroFade.FadeOut(Color.Black, seconds, DimmedAlpha); break;
            case FADE_TYPE_MESSAGE_WINDOW_OUT: m_MessageWindow.HideWindow(seconds); break;
            case FADE_TYPE_MESSAGE_WINDOW_IN: m_MessageWindow.ShowWindow(seconds); break;
        }
    }

    public bool ExecWait(int aType)
    {
        switch ((MASTER_LOVEVANDRIX_ID)aType)
        {
            // Asks the three colour fades only; the message window's own showing and hiding is not
            // waited for.
            case WAIT_TYPE_FADE: return m_allFade.IsComplete() && m_heroFade.IsComplete() && m_bgFade.IsComplete();
            // Returns false on each call, so this wait does not end through its own result.
            case WAIT_TYPE_START:
                m_isWaitStart = true;
                return false;
            case WAIT_TYPE_INPUT: return IsTrigOffAny;
            case WAIT_TYPE_TITLELOGO: return m_titleLogo.IsComplete();
            default: return true;
        }
    }

    public static string GetText(int aTextId) => KyMasterDataText.GetText(TEXT_GROUP_INDEX.LOVEVANDRIX, aTextId);

    /// <summary>
    /// Any other target gives null: picture and movement commands then do nothing, and a message
    /// has no speaker.
    /// </summary>
    public KyMiniGameLoveVandrixHero? GetTargetHero(int aTarget) => (MASTER_LOVEVANDRIX_ID)aTarget switch
    {
        TARGET_LEFT => m_heroL,
        TARGET_RIGHT => m_heroR,
        TARGET_CENTER => m_heroC,
        _ => null,
    };

    /// <summary>
    /// A stored 0 would otherwise make a fade take no time at all.
    /// </summary>
    private static float RateOf(float stored) => stored > 0 ? stored : 1;

    private bool ExecMessage(int at, KyMasterDataLoveVandrixMessageRecord line)
    {
        // The remembered index tells the first call for a line, which sets up text and speaker,
        // from the later ones, which only wait.
        if (m_messageWaitIndex != at)
        {
            m_MessageWindow.SetName(GetText(line.nameId));
            m_MessageWindow.SetMessage(GetText(line.textId), RateOf(line.speedRate));
            m_messageWaitIndex = at;
            KyMiniGameLoveVandrixHero? speaker = GetTargetHero(line.target);
            foreach (KyMiniGameLoveVandrixHero figure in (ReadOnlySpan<KyMiniGameLoveVandrixHero>)[m_heroL, m_heroR, m_heroC])
            {
                if (figure == speaker) figure.SetTalk();
                else figure.SetUnTalk();
            }
            return false;
        }
        if (m_MessageWindow.IsPlayMessage) return false;
        // A line directly before the little game ends as soon as it is typed, without waiting for
        // a tap, so that the game follows at once.
        if (KyMasterDataLoveVandrix.GetByIndex(at + 1) is { } next && next.CommandId() == (int)CMD_GAME) return true;
        m_MessageWindow.ShowHeartOnly();
        if (!IsTrigOffAny) return false;
        m_MessageWindow.ShowHeartBar(false);
        KyAudioManager.PlaySe("se_ui_tap00");
        return true;
    }

    private bool ExecGame(int at, float rate)
    {
        if (m_gameWaitIndex != at)
        {
            m_MessageWindow.BeginTapGame(rate);
            m_gameWaitIndex = at;
            m_gameStatus = GameStatus.WAIT_GAME;
            return false;
        }
        // Asked before the lock, so a game that is over ends the command even while taps are
        // locked.
        if (!m_MessageWindow.IsGaming) return true;
        if (m_gameStatus == GameStatus.WAIT_GAME)
        {
            if (IsTrigA) m_MessageWindow.Tap();
            // Checked right after the tap, so a miss locks in the same call and the next tap no
            // longer reaches the window.
            if (m_MessageWindow.IsTapFailed) Lock();
        }
        else WaitForUnlock();
        return false;
    }

    private void Lock()
    {
        m_gameStatus = GameStatus.LOCK;
        m_lockTimer = 0;
        m_animLock.SceneObject.SetActive(true);
        // The last unlock started this tween, so it is switched off and set back to its beginning
        // before the lock is shown again.
        m_tweenLockHide.Enabled = false;
        m_tweenLockHide.Sample(0, finished: false);
        m_animLockTap.Stop();
        m_animLock.Rewind();
        m_animLock.Play();
        m_animLock.Sample();
        KyAudioManager.PlaySe("se_ui_game_over00");
    }

    private void WaitForUnlock()
    {
        // Unscaled time keeps the lock equally long when the game's time scale changes.
        m_lockTimer += KyGameTimer.System.unscaledDeltaTime;
        if (m_lockTimer >= m_waitLock)
        {
            // The failure must be cleared before taps are let in again, or ExecGame would still
            // see it on its next call and lock once more.
            m_MessageWindow.ResetTapFailed();
            m_gameStatus = GameStatus.WAIT_GAME;
            m_tweenLockHide.PlayFromStart();
        }
        else if (IsTrigOnA)
        {
            // A tap during the lock only replays this animation; it does not lengthen the lock.
            m_animLockTap.Rewind();
            m_animLockTap.Play();
        }
    }

    /// <summary>The story is lost, and begins anew.</summary>
    private bool PlayAgain()
    {
        // Read before the reset, because the number is 0 once the story table has been cleared.
        int story = KyMasterDataLoveVandrix.CurrentVariationId;
        ResetGame();
        m_restartSelectId = story;
        // From -1 the next step leads to index 0, the start of the story.
        m_masterDataIndex = -1;                         // the interpreter goes on by one
        return true;
    }

    /// <summary>
    /// Called again and again, it passes through starting, waiting until the choice is open, taking
    /// an answer and waiting until it is closed. Input before it is open is ignored, and if both
    /// triggers come in one call, A wins.
    /// </summary>
    private bool ExecChoose(KyMasterDataLoveVandrixChooseRecord choice)
    {
        if (!m_Choose.IsStarted())
        {
            m_Choose.StartChoice(GetText(choice.text1), GetText(choice.text2));
            return false;
        }
        if (!m_Choose.IsSelected())
        {
            if (!m_Choose.IsOpend()) return false;
            if (IsTrigA) m_Choose.SelectA();
            else if (IsTrigB) m_Choose.SelectB();
            if (m_Choose.IsSelected()) KyAudioManager.PlaySe("se_ui_ok00");
            return false;
        }
        if (!m_Choose.IsClosed()) return false;
        bool isFirst = m_Choose.SelectedChoice == KyMiniGameLoveVandrixChoose.SELECT.A;
        int place = KyMasterDataLoveVandrix.GetLabelCommandIndex(isFirst ? choice.label1 : choice.label2);
        // A label at 7 makes the story go on at 8, just behind it. When the label is missing the
        // place is -1, the index stays, and the story continues after the choice.
        if (place >= 1) m_masterDataIndex = place;
        m_Choose.Close();
        return true;
    }

    private void ExecFlag(KyMasterDataLoveVandrixFlagRecord flag)
    {
        if (flag.flag_name.Length == 0) return;
        if (flag.type == (int)FLAG_TYPE_SAVE) m_flagManager.SaveFlag(flag.flag_name);
        if (flag.type != (int)FLAG_TYPE_DELETE) return;
        bool needsOther = flag.flag_delete_condition == (int)FLAG_DELETE_CONDITION_SAVED_FLAG;
        // Without the condition the flag is deleted outright; with it, only while the flag named
        // in flag_delete_param is saved.
        if (!needsOther || m_flagManager.GetFlag().Contains(flag.flag_delete_param)) m_flagManager.DeleteFlag(flag.flag_name);
    }
}
