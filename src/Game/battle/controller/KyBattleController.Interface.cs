/*
 * Passes input from the stick and the buttons to the hero the player steers, and orders from the
 * battle to the stick, the maps and the challenge panel. SetupVandrix ties them together: it gives
 * the stick and the maps their pivots and registers OnInputStick, through which the stick's input
 * then reaches the hero or the free camera. The private properties below yield a part of the
 * interface or null, and the queries answer false or 0 when it is null.
 */
namespace Vandrix;

// The stick, the buttons, the map and the other things on the screen.
public partial class KyBattleController
{
    private static KyBattleStickInput? Stick => IsValid ? Instance.m_UIStick : null;
    private static KyBattleMinimap? Minimap => IsValid ? Instance.m_minimap : null;
    /// <summary>
    /// The second map exists only while watching a replay or another's battle. That is why icon
    /// changes below go to both maps and test each for null.
    /// </summary>
    private static KyBattleMinimap? ZoomMap => IsReplayOrSpectate() ? KyBattleGuiBattleWatch.ZoomMap : null;
    private static KyBattleGuiChallengeCondition? ChallengeCondition => IsValid ? Instance.m_challengeCondition : null;

    // The stick

    /// <param name="aRot">the direction's step; -1 without one</param>
    public static void OnInputStick(Vector3 aDir, bool aIsDash, int aRot)
    {
        // With the free camera the stick moves the view alone, and the hero hears nothing of it.
        if (GetCameraMode() == EBattleCameraMode.Free)
        {
            // Cannot be null here: without a camera manager GetCameraMode answers None and this
            // branch is not entered.
            Cameras!.OnInputStick(aDir, aIsDash, aRot);
            return;
        }
        KyBattleHeroControl? hero = GetManualPlayer();
        if (hero == null) return;
        // In a running game, and while the AI does not steer, a dash switches hero actions on and
        // a plain move switches them off again. Otherwise the flag is left alone, but the
        // direction below is still passed on.
        if (!hero.IsEnableAI && IsGameRunning) hero.IsHeroActionEnabled = aIsDash;
        hero.SetMoveDir(aDir, aIsDash, aRot);
    }

    /// <summary>Binds stick and map to the hero and its camera.</summary>
    public static void SetupVandrix(KyBattleHeroControl hero, int groupId)
    {
        if (IsValid) Instance._setupVandrix(hero, groupId);
    }

    /// <summary>Without a target the hero stays where it is.</summary>
    public static void SetVandrixTarget(KyBattleHeroControl hero, KyBattleObject? aTarget) =>
        hero.SetTarget((aTarget != null ? aTarget : hero.Hero).Transform.Position, aTarget, false, false);

    public static void CancelVandrixTarget(KyBattleHeroControl hero) => SetVandrixTarget(hero, null);
    public static bool IsActiveVandrixTargetAI() => Stick != null && Stick.IsActiveTargetAI();
    public static bool IsInputStick() => Stick != null && Stick.IsDragging;
    public static bool IsTouchStick() => Stick != null && Stick.IsPressing;
    public static void SetIsActiveVandrixTargetAI(bool isActive) => Tell(Stick, stick => stick.SetIsActiveTargetAI(isActive));
    public static void CancelInput() => Tell(Stick, static stick => stick.CancelInput());
    /// <summary>
    /// Whole input, dash and move each have a flag of their own. Enabling one does not lift the
    /// others: after DisableStickInput, EnableDashInput clears only the dash flag.
    /// </summary>
    public static void EnableStickInput() => Tell(Stick, static stick => stick.IsIgnoreInput = false);
    public static void DisableStickInput() => Tell(Stick, static stick => stick.IsIgnoreInput = true);
    public static void EnableDashInput() => Tell(Stick, static stick => stick.IsIgnoreDashInput = false);
    public static void DisableDashInput() => Tell(Stick, static stick => stick.IsIgnoreDashInput = true);
    public static void EnableMoveInput() => Tell(Stick, static stick => stick.IsIgnoreMoveInput = false);
    public static void DisableMoveInput() => Tell(Stick, static stick => stick.IsIgnoreMoveInput = true);
    public static void EnableStickInputArea() => Tell(Stick, static stick => stick.EnableInputArea(true));
    public static void DisableStickInputArea() => Tell(Stick, static stick => stick.DisableInputArea());
    /// <summary>
    /// Neither this nor HideInputStick changes m_hideStick. SetHidden does not learn of a direct
    /// call and goes on comparing with the state of the last camera.
    /// </summary>
    public static void ShowInputStick() => Tell(Stick, static stick => stick.Show(true));
    public static void HideInputStick() => Tell(Stick, static stick => stick.Hide());

    public static void ChangeHeroActionText(string aText)
    {
        if (Stick != null) Stick.ChangeHeroActionText(aText);
    }

    // The buttons. Each answers false when the player steers no hero.

    public static void OnClickBackStepButton() => Tell(GetManualPlayer(), static hero => hero.InputBackStep());
    /// <summary>
    /// True means only that there was a hero to tell. Whether the hero could prepare the skill is
    /// not reported.
    /// </summary>
    public static bool PrepareSkillFromUI(int slot) => TellManualPlayer(hero => hero.PrepareSkill(slot));
    public static bool AbortSkillFromUI(int slot) => TellManualPlayer(hero => hero.AbortSkill(slot));
    /// <summary>
    /// Unlike the prepare and abort calls, this passes on the hero's own answer, so false can also
    /// mean that the attack did not come about.
    /// </summary>
    public static bool ExecSkillFromUI(int slot) => GetManualPlayer() != null && GetManualPlayer()!.SkillAttack(slot, 0, false);
    public static bool PrepareHeroSkillFromUI() => TellManualPlayer(static hero => hero.PrepareSpecial());
    public static bool AbortHeroSkillFromUI() => TellManualPlayer(static hero => hero.AbortSpecial());

    /// <summary>The hero gives itself the special's buffs when it begins.</summary>
    public static bool ExecHeroSkillFromUI() => GetManualPlayer() != null && GetManualPlayer()!.SpecialAttackLocal();

    // The map

    public static bool IsVisibleMiniMap() => Minimap != null && Minimap.IsShow();
    public static void SetMiniMapVisible(bool isVisible) => Tell(Minimap, map => map.Show(isVisible));
    public static void DisableMiniMap() => Tell(Minimap, static map => map.Hide());

    /// <summary>
    /// Call it for an object that leaves the battle; an icon taken from only one map would stay on
    /// the other.
    /// </summary>
    public static void RemoveMinimapIcon(KyBattleObject battleObject)
    {
        if (Minimap != null) Minimap.RemoveIcon(battleObject);
        if (ZoomMap != null) ZoomMap.RemoveIcon(battleObject);
    }

    public static void UpdateIconFace(int heroId, int costumeId, KyBattleHero hero)
    {
        if (Minimap != null) Minimap.UpdateIconFace(heroId, costumeId, hero);
        if (ZoomMap != null) ZoomMap.UpdateIconFace(heroId, costumeId, hero);
    }

    // Challenges

    public static void SetupGuiSingleChallengeCond(KyMasterDataSingleChallengeRecord record) =>
        Tell(ChallengeCondition, panel => panel.Setup(record));
    /// <summary>
    /// 0 stands for no progress and for no panel alike, so a caller cannot tell the two apart.
    /// </summary>
    public static int GetGuiSingleChallengeProgress() => ChallengeCondition != null ? ChallengeCondition.GetProgress() : 0;
    public static bool IsGuiSingleChallengeComplete() => ChallengeCondition != null && ChallengeCondition.IsChallengeComplete();
    public static void SetGuiSingleChallengeComplete() => Tell(ChallengeCondition, static panel => panel.SetChallengeComplete());
    public static void CloseChallengeStart() => Tell(BattleManager, static manager => manager.CloseChallengeStart());
    public static void AddHeroActionCount() => Tell(BattleManager, static manager => manager.AddHeroActionCount());

    public static void SetGuiSingleChallengeProgress(int progress)
    {
        if (ChallengeCondition != null) ChallengeCondition.SetProgress(progress);
    }

    /// <summary>Counts only what the player's own hero does.</summary>
    public static void AddLandExpand(KyBattleObject battleObject, float size)
    {
        if (BattleManager != null && IsManualPlayer(battleObject)) BattleManager.AddLandExpand(size);
    }

    // Remarks that flow across the screen

    public static void RemarkChatMessageLocal(string text, Color textColor, Color outlineColor, bool isLongSentence) =>
        KyBattleGuiPeluChatMessageManager.RemarkLocal(text, textColor, outlineColor, isLongSentence);

    public static int GetRemarkChatMessageCount() => KyBattleGuiPeluChatMessageManager.GetRemarkingCount();

    /// <summary>
    /// Safe to override only if the stick still gets its callback and the maps their pivots;
    /// nothing else here sets them.
    /// </summary>
    protected virtual void _setupVandrix(KyBattleHeroControl hero, int groupId)
    {
        Transform? camera = GetBattleCameraTransform();
        if (m_UIStick != null)
        {
            m_UIStick.SetPivotTransform(camera);
            // From here on stick input enters OnInputStick. That method looks up the steered hero
            // at each call, so the callback is not bound to the hero given here.
            m_UIStick.SetInputCallback(OnInputStick);
            m_UIStick.IsXZOnly = true;
            // Lifts an earlier DisableDashInput. The flags for the whole input and for moving keep
            // their values.
            m_UIStick.IsIgnoreDashInput = false;
        }
        foreach (KyBattleMinimap? map in (KyBattleMinimap?[])[m_minimap, ZoomMap])
        {
            // In ordinary play the zoom map is null and is skipped. Without a stage manager
            // neither map is set up, not even its pivot.
            if (map == null || m_StageManager == null) continue;
            map.SetPivotTransform(hero.Transform, camera);
            // The icons are set up for the group passed in, which is not read from the hero; the
            // caller has to keep the two in agreement.
            map.SetupStageIcon(m_StageManager, groupId);
        }
    }

    private static bool TellManualPlayer(Action<KyBattleHeroControl> command)
    {
        Tell(GetManualPlayer(), command);
        // The player is asked for again after the command, so the answer describes the state the
        // command left behind.
        return GetManualPlayer() != null;
    }
}
