/*
 * Gives battle code its calls to the on-screen interface: bands, decks, stick input, minimap,
 * names, cut-ins and sprites. Most types are singletons with static operations, so callers need no
 * reference, while the stick, the deck card, the skill range and the minimap are components used
 * through an instance. Every method and get-only property throws NotSupportedException, so callers
 * rely on the signatures, and the settable properties hold the only state. The battle states drive
 * the bands in a fixed order: out while waiting, in at the start, out again at the end.
 */
namespace Vandrix;

public sealed class KyBattleGuiController : Singleton<KyBattleGuiController>
{
    /// <summary>
    /// Static and false at first; it keeps its last value from one battle to the next until
    /// something writes it again.
    /// </summary>
    public static bool IsSkipDeathVoxel { get; set; }
    public static bool StartWaitGameStart() => throw new NotSupportedException();
    public static void AnnounceGroup() => throw new NotSupportedException();
    public static void NotifyOpenChallengeStart() => throw new NotSupportedException();
    public static void NotifyCloseChallengeStart() => throw new NotSupportedException();
    /// <summary>
    /// UpdateChallengeResulting hands this method itself to CallAfterTime, so it must stay callable
    /// without arguments; even an optional parameter would break that line.
    /// </summary>
    public static void NotifyOpenChallengeResult() => throw new NotSupportedException();
    public static void NotifyCloseChallengeResult() => throw new NotSupportedException();
    public static bool IsResultSequenceRunning() => throw new NotSupportedException();
    /// <summary>
    /// KeepResult has a result to store only once the server has answered, so a caller must allow
    /// for null before it reads rewards or ranks.
    /// </summary>
    public static message.ResFinishBattle? GetBattleResult() => throw new NotSupportedException();
    public static void AdaptBattleResultToUserData() => throw new NotSupportedException();
    public static float GetDelayWinLoseOpen() => throw new NotSupportedException();
    public static bool Rematch() => throw new NotSupportedException();
}

/// <summary>
/// The battle states call CallFinish first, once the end of the game has been received, and
/// CallWinLose only when the report is complete and DelayWinLoseOpen has passed. They ignore the
/// bool of both, so a false does not hold up the sequence.
/// </summary>
public sealed class KyBattleGuiGameCallManager : Singleton<KyBattleGuiGameCallManager>
{
    public static bool CallStart() => throw new NotSupportedException();
    public static bool CallFinish() => throw new NotSupportedException();
    public static bool CallWinLose() => throw new NotSupportedException();
    public static bool CallChallengeResult() => throw new NotSupportedException();
    public static void ClearSceneObject() => throw new NotSupportedException();
    public static void ClearSubSceneObject() => throw new NotSupportedException();
}

/// <summary>
/// The battle states call SlideIn and SlideOut right beside the footer's, so that both bands come
/// and go together. The score pair is separate and has to be called on its own.
/// </summary>
public sealed class KyBattleGuiHeader : Singleton<KyBattleGuiHeader>
{
    public static bool SlideIn() => throw new NotSupportedException();
    public static bool SlideOut() => throw new NotSupportedException();
    public static void SlideInScore() => throw new NotSupportedException();
    public static void SlideOutScore() => throw new NotSupportedException();
}

public sealed class KyBattleGuiFooter : Singleton<KyBattleGuiFooter>
{
    /// <summary>
    /// The values are powers of two, so several reasons fit into one number: SCENE with STUN is 2 +
    /// 8 = 10. A new reason needs the next free power, 128, or it would overlap the others. Without
    /// a Flags attribute such a sum prints as "10", not as names.
    /// </summary>
    public enum SLIDE_OUT_TYPE { SLIDE_OUT_TYPE_NONE = 0, SLIDE_OUT_TYPE_SCENE = 2, SLIDE_OUT_TYPE_CAMERA = 4, SLIDE_OUT_TYPE_STUN = 8, SLIDE_OUT_TYPE_SURPRISE_BOX = 16, SLIDE_OUT_TYPE_MC00_HA = 32, SLIDE_OUT_TYPE_RANDOM_TACTICS = 64 }
    /// <summary>
    /// Counting goes on from ALL = -1, so the groups are 0 and 1 and MAX is 2, the number of real
    /// groups. Add new groups just before MAX to keep that true, and never use ALL as an array
    /// index.
    /// </summary>
    public enum SLIDE_GROUPID { ALL = -1, ID00_HERO_CARD, ID01_HERO_SCORE, MAX }
    public KyBattleHeroControl? DeckOwner { get; set; }
    /// <summary>
    /// Takes the same reason as SlideOut: the battle states slide out with SLIDE_OUT_TYPE_SCENE and
    /// slide in with it too.
    /// </summary>
    public static bool SlideIn(SLIDE_OUT_TYPE sildeOutType) => throw new NotSupportedException();
    /// <summary>
    /// Leaving out groupId means ALL, as the battle states do. The default is compiled into the
    /// callers, so a changed default reaches them only when they are rebuilt.
    /// </summary>
    public static bool SlideOut(bool aIsSkipAiCheck, SLIDE_OUT_TYPE sildeOutType, SLIDE_GROUPID groupId = SLIDE_GROUPID.ALL) => throw new NotSupportedException();
    public static bool IsSlideOut() => throw new NotSupportedException();
    public static void SetDeckOwner(KyBattleHeroControl? deckOwner) => throw new NotSupportedException();
    public void UpdateLayoutLR() => throw new NotSupportedException();
    /// <summary>
    /// Asks about one reason, where IsSlideOut takes none. It is an instance method, so the caller
    /// needs the footer object, unlike for the static calls above.
    /// </summary>
    public bool IsSlideOutType(SLIDE_OUT_TYPE aType) => throw new NotSupportedException();
}

public sealed class KyBattleGuiGameTimeLimit : Singleton<KyBattleGuiGameTimeLimit>
{
    public static void SetIsEnable(bool aIsEnable) => throw new NotSupportedException();
}

public sealed class KyBattleGuiCutInDeathManager : Singleton<KyBattleGuiCutInDeathManager>
{
    public static void Play(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
}

/// <summary>
/// Play has the same signature as in the death cut-in manager, so mixing up the two types still
/// compiles.
/// </summary>
public sealed class KyBattleGuiCutInHeroSkillManager : Singleton<KyBattleGuiCutInHeroSkillManager>
{
    public static void Play(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
}

public sealed class KyBattleGuiDamageDirectionManager : Singleton<KyBattleGuiDamageDirectionManager>
{
    /// <summary>
    /// Wants the attacker's number, while the cut-in managers take the player object; a caller that
    /// holds a player has to pass its id.
    /// </summary>
    public static void EmitDamage(int aAttackerId) => throw new NotSupportedException();
}

/// <summary>
/// Sprites arrive through a callback and may be null, so a caller must not count on having one when
/// the call returns. HudGraphics.ShowSprite suits such a callback: it hides the image for a null
/// sprite and does nothing if the image has gone meanwhile.
/// </summary>
public sealed class KyBattleGuiResourceHolder : Singleton<KyBattleGuiResourceHolder>
{
    public static void GetHeroDeckIcon(string aShortcutName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetHeroIcon(string aShortcutName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetHeroPhoto(string aShortcutName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetCard(string aShortcutName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetCardRarity(int aRarity, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetCardAttributeRatioBase(EAttributeType aAttr, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetCardAtrributeSprite(EAttributeType aAttr, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetNum(int aNum, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetAlphabet(string aAlphabet, Action<Sprite?> aCallback) => throw new NotSupportedException();
    /// <summary>
    /// Mission type, term type, reward type, rarity and digit are all plain ints, so the compiler
    /// does not notice a value given to the wrong getter.
    /// </summary>
    public static void GetMissionTypeIcon(int aMissionType, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetMissionTermTypeIcon(int aMissionTermType, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetRewardTypeIcon(int aRewardType, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetDeamonIcon(string aIconName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetChatIcon(string aIconName, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetIcon(string aIconPath, Action<Sprite?> aCallback) => throw new NotSupportedException();
    public static void GetCutInSprite(string filePath, Action<Sprite?> aCallback) => throw new NotSupportedException();
    /// <summary>
    /// Returns its string directly, without a callback. The last two parameters are both ints, so
    /// swapping pattern and user compiles without a warning.
    /// </summary>
    public static string GetCutInSpritePath(HeroCutInType aType, string aFileName, int aPatternId, int userId) => throw new NotSupportedException();
    /// <summary>
    /// Only the sound record may be null by this signature; the hero record is required.
    /// </summary>
    public static string GetHeroPhotoShortcutName(KyMasterDataHeroRecord aRecord, KyMasterDataSoundBgmRecord? bgmrec) => throw new NotSupportedException();
    /// <summary>
    /// Keyed by a shortcut name like GetHeroPhoto, so the caller has to keep the name it loaded
    /// with.
    /// </summary>
    public static void UnloadHeroPhoto(string aShortcutName) => throw new NotSupportedException();
    public static void ClearCutInSprite() => throw new NotSupportedException();
    public static string GetHeroFaceName(string aFileName, int aCostumeNo, int aUserId) => throw new NotSupportedException();
}

public sealed class KyBattleGuiTutorialSkipButton : Singleton<KyBattleGuiTutorialSkipButton>
{
    public static void SetIsEnable(bool aIsEnable) => throw new NotSupportedException();
}

public sealed class KyBattleStickInput : Component
{
    public bool IsDragging => throw new NotSupportedException();
    public bool IsPressing => throw new NotSupportedException();
    public bool IsPressed => throw new NotSupportedException();
    public bool IsTapped => throw new NotSupportedException();
    public bool IsLongPressing => throw new NotSupportedException();
    public int TouchId => throw new NotSupportedException();
    public bool IsXZOnly { get; set; }
    /// <summary>
    /// The ignore flags are separate switches that start false. Clearing one leaves the others set,
    /// so code that blocks input must clear the same flag it has set.
    /// </summary>
    public bool IsIgnoreDashInput { get; set; }
    public bool IsIgnoreMoveInput { get; set; }
    public bool IsIgnoreInput { get; set; }
    public void SetIsActiveTargetAI(bool aIsActive) => throw new NotSupportedException();
    public bool IsActiveTargetAI() => throw new NotSupportedException();
    /// <summary>
    /// The area can be turned off by EnableInputArea(false) as well as by DisableInputArea(), so
    /// look for both when tracing why the stick does not react.
    /// </summary>
    public void EnableInputArea(bool aIsEnable) => throw new NotSupportedException();
    public void DisableInputArea() => throw new NotSupportedException();
    public void Show(bool aIsShow) => throw new NotSupportedException();
    public void Hide() => throw new NotSupportedException();
    public void CancelInput() => throw new NotSupportedException();
    public void ChangeHeroActionText(string aText) => throw new NotSupportedException();
    /// <summary>
    /// One nullable delegate is passed in, not an event to subscribe to, so two users of the same
    /// stick have to agree on who sets it.
    /// </summary>
    public void SetInputCallback(StickInputCallback? aCallback) => throw new NotSupportedException();
    public void SetPivotTransform(Transform? aPivot) => throw new NotSupportedException();
}

/// <summary>
/// Cards are addressed by slot number, not by card object, so a caller that holds a
/// KyBattleGuiDeckCard passes its SlotNo.
/// </summary>
public sealed class KyBattleDeckCardManager : Singleton<KyBattleDeckCardManager>
{
    public static bool SetDeck(KyCardDeck? aDeck) => throw new NotSupportedException();
    public static bool IsReady() => throw new NotSupportedException();
    /// <summary>
    /// A separate question from IsReady. The hero manager has the same pair, so code that waits for
    /// the whole deck has to ask both managers.
    /// </summary>
    public static bool IsResourceLoadComplate() => throw new NotSupportedException();
    public static void EquipCard(int aSlotNo) => throw new NotSupportedException();
    public static void ExecCard(int aSlotNo) => throw new NotSupportedException();
    public static void CancelCard(int aSlotNo) => throw new NotSupportedException();
    public static void CancelCardAll() => throw new NotSupportedException();
    public static void ResetCardColor(int aSlotNo) => throw new NotSupportedException();
    public static void BlockCardEquip(bool aIsBlock) => throw new NotSupportedException();
    /// <summary>
    /// The flag comes first and the slot second. This block names a slot, whereas BlockCardEquip
    /// takes none, so blocking the skills of several slots takes a call for each.
    /// </summary>
    public static void BlockCardSkill(bool aIsBlock, int aSlotNo) => throw new NotSupportedException();
}

public sealed class KyBattleGuiDeckCard : YbComponent
{
    public int SlotNo => throw new NotSupportedException();
    /// <summary>
    /// May be null, so test it before reading the card's data.
    /// </summary>
    public KyCardReal? CardRealLink => throw new NotSupportedException();
    public void ExecCardSkill() => throw new NotSupportedException();
    public void CancelCardSkill() => throw new NotSupportedException();
}

/// <summary>
/// Takes a player where the card manager takes a slot number. Cancelling and blocking the special
/// skill name no player at all, so they cannot be aimed at one.
/// </summary>
public sealed class KyBattleDeckHeroManager : Singleton<KyBattleDeckHeroManager>
{
    public static bool SetBattlePlayer(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
    public static bool IsReady() => throw new NotSupportedException();
    public static bool IsResourceLoadComplate() => throw new NotSupportedException();
    public static void UpdateFaceIcon(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
    public static void ExecSkill(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
    public static void CancelSpecialSkill() => throw new NotSupportedException();
    public static void BlockSpecialSkill(bool aIsBlock) => throw new NotSupportedException();
}

public sealed class KyBattleGuiDeciAttributeChange : Singleton<KyBattleGuiDeciAttributeChange>
{
    public static void Open(EAttributeType aAttribute) => throw new NotSupportedException();
}

/// <summary>
/// Ranges are opened under an id, and Close takes that id back, so the caller has to remember it.
/// </summary>
public sealed class KyBattleGuiSkillRange : YbComponent
{
    public void SetBattlePlayer(KyBattlePlayer? aPlayer) => throw new NotSupportedException();
    public void Open(int id, KySkillParamGrowth? aSkill) => throw new NotSupportedException();
    /// <summary>
    /// The raw form, for callers with area numbers and no KySkillParamGrowth. The number of
    /// arguments tells the overloads apart, so Open(id, null) picks the skill form.
    /// </summary>
    public void Open(int id, int area_shape, float area_range, float area_param2, float area_param3) => throw new NotSupportedException();
    /// <summary>
    /// The position must already be in interface coordinates; a point in the battle world has to be
    /// converted before the call.
    /// </summary>
    public void OpenCircle(int id, float range, Vector3 positionInUICoordinate) => throw new NotSupportedException();
    public void Close(int id) => throw new NotSupportedException();
    public bool IsRangeNotNeedSkill(int skillId) => throw new NotSupportedException();
    public bool IsFixedDirectionSkill() => throw new NotSupportedException();
    public void SetScalingRatio(bool aIsScaling, float aScaleRatio, float aScaleMax) => throw new NotSupportedException();
    /// <summary>
    /// No matching call takes a handler off again, so adding one belongs in setup and not beside
    /// each Open.
    /// </summary>
    public void AddEventHandler(IGuiSkillRangeEventHandler aHandler) => throw new NotSupportedException();
    public Quaternion GetCurrentRootRotation() => throw new NotSupportedException();
}

public static class KyBattleGuiUtility
{
    public static void OpenSkillRangeOwner(int id, KySkillParamGrowth? aSkill) => throw new NotSupportedException();
    /// <summary>
    /// The int called area_type here stands where KyBattleGuiSkillRange.Open has area_shape, so
    /// named arguments cannot be carried over from one call to the other.
    /// </summary>
    public static void OpenSkillRangeOwner(int id, int area_type, float area_range, float area_param2, float area_param3) => throw new NotSupportedException();
    public static void OpenSkillRangeCircleOwner(int id, float range, Vector3 positionInUICoordinate) => throw new NotSupportedException();
    /// <summary>
    /// The short call passes false for allowGameEnded; code that wants the other behaviour has to
    /// say so.
    /// </summary>
    public static void CloseSkillRangeOwner(int id, bool allowGameEnded = false) => throw new NotSupportedException();
    public static void SetMaterialControlColorScaleAddColorScale(SceneObject aObject, string? aIncludeText, string? aPrefix, string? aSuffix, List<KyMaterialControllerHolderMainScaleAddScale> aList) => throw new NotSupportedException();
}

public sealed class KyBattleGuiSkillInfoWindow : Singleton<KyBattleGuiSkillInfoWindow>
{
    public static bool Open(KyMasterDataCardSkillRecord? aRecord, EAttributeType aAttribute) => throw new NotSupportedException();
    /// <summary>
    /// The overloads take two, three and four arguments, so a null record is not ambiguous. The
    /// two-argument form has no aIsOpenForce; to choose it, use this one or the text form.
    /// </summary>
    public static bool Open(KyMasterDataCardSkillRecord? aRecord, bool aIsOpenForce, EAttributeType aAttribute) => throw new NotSupportedException();
    public static bool Open(string aTitle, string aDetail, bool aIsOpenForce, EAttributeType aAttribute) => throw new NotSupportedException();
    public static bool Close() => throw new NotSupportedException();
    public static bool IsOpen() => throw new NotSupportedException();
}

public sealed class KyBattleMinimap : Component
{
    public float MapBaseRotY => throw new NotSupportedException();
    public void SetupStageIcon(KyStageManager aStageManager, int aGroupId) => throw new NotSupportedException();
    /// <summary>
    /// Position and rotation have separate pivots of the same type, so their order matters and the
    /// compiler does not check it.
    /// </summary>
    public void SetPivotTransform(Transform? aPositionPivot, Transform? aRotationPivot) => throw new NotSupportedException();
    public void SetupPlayerIcon(structure.Player aPlayer, KyBattleHeroControl aTarget) => throw new NotSupportedException();
    /// <summary>
    /// Has the same parameters as SetupPlayerIcon, so calling the wrong one of the two still
    /// compiles.
    /// </summary>
    public void AddHeroIcon(structure.Player aPlayer, KyBattleHeroControl aTarget) => throw new NotSupportedException();
    public void UpdateIconFace(int heroId, int customId, KyBattleObject aTarget) => throw new NotSupportedException();
    /// <summary>
    /// Takes the base of what was added, a battle object and not an id, so the caller must still
    /// hold that object when the icon is to go.
    /// </summary>
    public void RemoveIcon(KyBattleObject battleObject) => throw new NotSupportedException();
    public void Show(bool aIsShow) => throw new NotSupportedException();
    public void Hide() => throw new NotSupportedException();
    public bool IsShow() => throw new NotSupportedException();
    public void SetInitialPos(Vector3 aPos) => throw new NotSupportedException();
}

public sealed class KyBattleGuiNameSorter : Singleton<KyBattleGuiNameSorter>
{
    public static void RegistSortObject(KyBattleGuiNameBase? aSortObject) => throw new NotSupportedException();
    /// <summary>
    /// Pass the same object that was given to RegistSortObject; there is no id or handle to
    /// unregister by.
    /// </summary>
    public static void UnregisterSortObject(KyBattleGuiNameBase? aSortObject) => throw new NotSupportedException();
    public static void ForceSort() => throw new NotSupportedException();
    public static void ResetSortIndex() => throw new NotSupportedException();
}

public sealed class KyBattleGuiPlayerNameManager : Singleton<KyBattleGuiPlayerNameManager>
{
    public static bool RegistBattlePlayer(KyBattlePlayer? aBattlePlayer, int aOwnerGroupId, int aOwnerCardTotalLevel) => throw new NotSupportedException();
    public static void UnregistBattlePlayer(KyBattlePlayer? aBattlePlayer) => throw new NotSupportedException();
    public static RectTransform? GetAttributeIconTransform(int aHeroId) => throw new NotSupportedException();
    /// <summary>
    /// Looks up by user id, while GetAttributeIconTransform takes a hero id. Both are ints and both
    /// results may be null, so a mixed-up id is not caught by the compiler.
    /// </summary>
    public static Transform? GetContaintsRootTransform(int userID) => throw new NotSupportedException();
    public static Transform? GetAttributeIconTransformOwner() => throw new NotSupportedException();
    public static void ClearLastEquipCardSlotNoOwner() => throw new NotSupportedException();
    public static void Show() => throw new NotSupportedException();
    public static void Hide() => throw new NotSupportedException();
    public static void SetIsShow(bool aIsShow) => throw new NotSupportedException();
    public static void RefreshName() => throw new NotSupportedException();
    public static void StartVisible() => throw new NotSupportedException();
    /// <summary>
    /// The controller's EndBattle calls this right after sending the report and drops the returned
    /// bool.
    /// </summary>
    public static bool EndBattle() => throw new NotSupportedException();
}
