/*
 * Runs a medal change on the hero profile screen, from the tap on a slot to the revealed medal.
 * OpenDialog notes the slot in m_CurrentMedalIndex, OnCloseMedalChangeDialog asks for
 * confirmation, and InvokeChangeMedal sends the request. Keep stores the answer before Spin starts
 * the animation, whose events show random pictures and at last call Reveal. Reveal either starts
 * the next change of an automatic run or finishes with EndChange, so onComplete is held back until
 * the whole run is over.
 */
using Main.CacheData;
using Main.Util;
using Network.WebSocket;
using structure;

namespace Main.Abatar;

// Changing a medal: the server draws it, and its slot spins before it shows what has come.
public sealed partial class HeroProfileView
{
    /// <summary>
    /// FreeMedals is the key in UserMedalInfos of the medals that any hero can use; a hero's own
    /// medals are kept under its id.
    /// </summary>
    private const int FreeMedals = 0, LikeItVoices = 96;
    private const string RouletteSound = "se_ui_heromedal_effect00", ResultSound = "se_ui_heromedal_result";
    private const string Spinning = "Play";

    /// <summary>
    /// The slot index stays the same through an automatic run. The count is of medals revealed
    /// since the player last confirmed.
    /// </summary>
    private int m_CurrentMedalIndex, autoMedalInvokedCount;
    private Sprite? m_SpriteNewMedalBG, m_SpriteNewMedalIcon;
    /// <summary>
    /// Prepare sets this for each display and OpenDialog clears it after use, so only the first
    /// dialog of a visit is given true.
    /// </summary>
    private bool autoChangeToggleForceOff = true;

    public enum AutoChangeResult { CanNext, StopFromNoAutoChange, StopFromAutoCountFilled, StopFromFulfilledLevel }

    public static int FreeMedalCount => ObservableUserData.UserMedalInfos.Get(FreeMedals)?.count ?? 0;
    public int HeroMedalCount => ObservableUserData.UserMedalInfos.Get(m_HeroId)?.count ?? 0;
    public int TotalMedalCount => HeroMedalCount + FreeMedalCount;

    /// <summary>Those of the costume that the hero wears.</summary>
    public List<HeroMedalInfo> CurrentHeroMedalInfos =>
        ObservableUserData.HeroMedalInfos.List().FindAll(medal => medal.heroId == m_HeroId && medal.costumeNo == m_HeroInfo.costumeNo);

    private Medal.Item CurrentSlot => m_Medal.m_Items[m_CurrentMedalIndex];

    /// <summary>
    /// Level 1 plays the result sound ending in 00 and level 3 the one ending in 02. While an
    /// automatic run goes on, the _auto00 sound is played whatever the level.
    /// </summary>
    public static void PlaySeMedalChangeResult(int level, bool canNextAutoChange) =>
        HomeUtilBase.PlaySeStatic(canNextAutoChange ? ResultSound + "_auto00" : $"{ResultSound}{level - 1:00}");

    public void OnCloseMedalChangeDialog(MedalChangeDialog.Result dialogResult)
    {
        if (!dialogResult.IsDecide) return;
        string title = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MEDAL_CHANGE_TITLE);
        // The medal to spend is picked before the player confirms; with neither kind left, only
        // the message about the lack is shown.
        if (GetUseUserMedalInfo() is not { } medal)
        {
            string lack = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MEDAL_CHANGE_ERROR_NOT_ENOUGH_TEXT);
            OutgameDialogManager.Instance.ShowConfirmDialog(title, lack, null, null, null);
            return;
        }
        OutgameDialogManager.Instance.ShowConfirmDialog(title, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MEDAL_CHANGE_TEXT), () =>
        {
            // A confirmed run starts counting from zero. The blocker goes up before the request
            // and comes down through onComplete, at the end of the run.
            autoMedalInvokedCount = 0;
            BlockButForSkipping(true);
            InvokeChangeMedal(medal, dialogResult.CanAutoChange, () => BlockButForSkipping(false));
        }, null, null);
    }

    /// <summary>The hero's own medals are spent first.</summary>
    public UserMedalInfo? GetUseUserMedalInfo() =>
        HeroMedalCount > 0 ? ObservableUserData.UserMedalInfos.Get(m_HeroId)
        : FreeMedalCount > 0 ? ObservableUserData.UserMedalInfos.Get(FreeMedals)
        : null;

    public void InvokeChangeMedal(UserMedalInfo useUserMedalInfo, bool canAutoChange, Action onComplete)
    {
        // Stays off for the whole run; EndChange turns it on again after the last reveal or a
        // failed request.
        m_Return.Interactable = false;
        var request = new message.ReqSetHeroMedal
        {
            heroId = m_HeroId,
            costumeNo = m_HeroInfo.costumeNo,
            userMedalType = useUserMedalInfo.medalType,
            heroMedalIndex = m_CurrentMedalIndex,
        };
        ObservableSocket.Request(request).Subscribe(answer =>
        {
            // Stored before the spin, so the lists already hold the new medal when Reveal works
            // out the colour links.
            Keep(answer.setHeroMedalInfo!);
            // Only the drawn medal is read from the answer, so the spent one is counted off here,
            // before Reveal asks GetUseUserMedalInfo for the next.
            useUserMedalInfo.count--;
            Spin(answer.setHeroMedalInfo!, canAutoChange, onComplete);
        }, _ =>
        {
            // The server may have done it all the same.
            ObservableUserData.UserMedalInfos.LastUpdate = ObservableUserData.HeroMedalInfos.LastUpdate = DateTime.MinValue;
            // A failure ends an automatic run as well, so that the blocker goes and the back
            // button works again.
            EndChange(onComplete);
        }).BindTo(this);
    }

    /// <summary>
    /// The reasons to stop are checked in order: automatic change not wanted, level reached, count
    /// reached. With param1 at 3 and param2 at 10, a level 3 medal stops the run at once, while
    /// level 2 medals let it go on until the tenth.
    /// </summary>
    public AutoChangeResult GetAutoChangeResult(bool canAutoChange, int totalMedalCount, int level)
    {
        KyMasterDataAllRecord stop = KyMasterDataAll.GetRequired(vdx_Param_All_ID.MEDAL_CHANGE_AUTO_STOP_CONDITION);
        if (!canAutoChange) return AutoChangeResult.StopFromNoAutoChange;
        if (level >= (int)stop.param1) return AutoChangeResult.StopFromFulfilledLevel;
        return autoMedalInvokedCount >= (int)stop.param2 ? AutoChangeResult.StopFromAutoCountFilled : AutoChangeResult.CanNext;
    }

    /// <summary>Shows the new medal at once, if its slot spins.</summary>
    public void SkipMedalChangeAnimation()
    {
        Medal.Item slot = CurrentSlot;
        // The reveal handler is set only between Spin and Reveal, so its absence means that there
        // is nothing to skip.
        if (!IsVisible || slot.m_AnimationEvent.m_OnSetupImage is null) return;
        StateInfo state = slot.m_Animator.GetCurrentState(0);
        // Past the reveal point a jump would wind the animation back, so late taps are ignored.
        if (state.ShortNameHash != Animator.StringToHash(Spinning) || state.NormalizedTime >= slot.m_SkipNormalizedTime) return;
        slot.m_Animator.Play(Spinning, 0, slot.m_SkipNormalizedTime);
        HomeUtilBase.StopSeStatic(RouletteSound);
        slot.m_AnimationEvent.Skip();
    }

    /// <summary>
    /// Fetches the background while the slot spins; it waits in m_SpriteNewMedalBG until Reveal
    /// shows it.
    /// </summary>
    public void GetSpriteNewMedalBG(HeroMedalInfo.Color color) =>
        LoadSprite(KyMasterDataHeroMedalRecord.GetFilePathColor(color), sprite => m_SpriteNewMedalBG = sprite);

    public void GetSpriteNewMedalIcon(int id)
    {
        if (KyMasterDataHeroMedal.Instance.GetRecord(id) is { } row) LoadSprite(row.FilePathIcon, sprite => m_SpriteNewMedalIcon = sprite);
    }

    /// <summary>
    /// A null row hides the level, which serves both for an empty slot and for one that is
    /// spinning.
    /// </summary>
    private static void ShowLevel(Medal.Item slot, KyMasterDataHeroMedalRecord? row)
    {
        slot.m_ImageLevelBase.Enabled = slot.m_TextLevel.Enabled = row is not null;
        slot.m_TextLevel.Text = row?.TextLevel ?? "";
    }

    /// <summary>What the roulette shows is in the loader's memory, and there at once.</summary>
    private void LoadSprite(string path, Action<Sprite> keep) => YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true)
        .Subscribe(sprite =>
        {
            if (sprite != null) keep(sprite);
        }).BindTo(this);

    /// <summary>The blocker's button hears taps only while there is something to skip.</summary>
    private void BlockButForSkipping(bool isBlocked)
    {
        // While the blocker is up, a tap on it reaches SkipMedalChangeAnimation through the
        // subscription made in StartStep.
        Manager.SetBlocking(isBlocked);
        Manager.BlockInput.GetComponent<Button>()!.Enabled = isBlocked;
    }

    private void PrepareSlots()
    {
        foreach ((int index, Medal.Item slot) in m_Medal.m_Items.Index())
        {
            // ShowMedal and ShowLink find a slot's medal by this index, so it must be set before
            // the first UpdateTop.
            slot.Index = index;
            slot.m_Button.OnClickUnique(_ => OpenDialog(index)).BindTo(this);
            // The time of the reveal event becomes a fraction of its clip, to compare with the
            // animator's normalized time: an event at 1.5 seconds in a clip of 2 gives 0.75.
            foreach (AnimationClip clip in slot.m_Animator.Controller!.Clips)
                foreach (ClipEvent reveal in clip.Events.Where(static what => what.Method == nameof(MedalAnimationEvent.SetupImage)))
                    slot.m_SkipNormalizedTime = reveal.Time / clip.Length;
        }
    }

    private void ShowMedal(Medal.Item slot)
    {
        HeroMedalInfo? medal = CurrentHeroMedalInfos.Find(worn => worn.medalIndex == slot.Index);
        // An empty slot looks up id 0. When no row is found, the slot gets the empty background,
        // no icon and no level.
        KyMasterDataHeroMedalRecord? row = KyMasterDataHeroMedal.Instance.GetRecord(medal?.medalId ?? 0);
        m_pictures.Add(row is null
            ? slot.m_ImageBG.ShowLoaded(null, m_Reference.m_EmptyMedalBG)
            : slot.m_ImageBG.ShowLoaded(KyMasterDataHeroMedalRecord.GetFilePathColor(medal!.medalColor)));
        m_pictures.Add(slot.m_ImageIcon.ShowLoaded(row?.FilePathIcon));
        ShowLevel(slot, row);
        ShowLink(slot);
    }

    /// <summary>Medals that share their colour bear a ring.</summary>
    private void ShowLink(Medal.Item slot)
    {
        List<HeroMedalInfo> worn = CurrentHeroMedalInfos;
        HeroMedalInfo? medal = worn.Find(one => one.medalIndex == slot.Index);
        SceneObject link = slot.m_AnimatorSameColor.SceneObject;
        // The count includes the medal itself, so a ring needs at least one other of its colour.
        // With two red medals and a blue one, both reds get it and the blue one does not.
        link.SetActive(medal is not null && worn.Count(other => other.medalColor == medal.medalColor) > 1);
        if (link.ActiveInHierarchy) slot.m_AnimatorSameColor.Play("MedalLinkAni");
    }

    private void OpenDialog(int index)
    {
        // Noted before the dialog opens, because the request and the spin that may follow read the
        // slot from here.
        m_CurrentMedalIndex = index;
        var context = new MedalChangeDialog.Context(
            m_HeroId, m_HeroInfo.costumeNo, index, CurrentHeroMedalInfos, [.. ObservableUserData.UserMedalInfos.List()], m_HeroRecord,
            autoChangeToggleForceOff);
        Windows.WindowsManager.Instance
            .Show<MedalChangeDialog, MedalChangeDialog.Context, MedalChangeDialog.Result>(context, OnCloseMedalChangeDialog);
        autoChangeToggleForceOff = false;
    }

    private void Keep(HeroMedalInfo drawn)
    {
        // The new medal goes into both the cached list and the hero's own. The old entry for the
        // same hero, costume and slot is removed first, so that a slot never holds two.
        List<HeroMedalInfo>[] lists = [ObservableUserData.HeroMedalInfos.List(), m_HeroInfo.medalList];
        foreach (List<HeroMedalInfo> worn in lists)
        {
            worn.RemoveAll(old => old.heroId == drawn.heroId && old.costumeNo == drawn.costumeNo && old.medalIndex == drawn.medalIndex);
            worn.Add(drawn);
        }
    }

    private void Spin(HeroMedalInfo drawn, bool canAutoChange, Action onComplete)
    {
        Medal.Item slot = CurrentSlot;
        slot.m_AnimationEvent.m_Skip = false;
        slot.m_Animator.Play("Stop");
        slot.m_Animator.SetTrigger("Go To Play");
        // An automatic run cuts each spin short, so it leaves out the roulette sound.
        if (!canAutoChange) HomeUtilBase.PlaySeStatic(RouletteSound);
        GetSpriteNewMedalBG(drawn.medalColor);
        GetSpriteNewMedalIcon(drawn.medalId);
        ShowLevel(slot, null);

        // In an automatic run the spin skips itself: the first random picture already triggers the
        // jump to the reveal.
        slot.m_AnimationEvent.m_OnRandomImage = () =>
        {
            slot.m_ImageBG.ShowLoaded(null, m_Reference.MedalBGs.Random());
            slot.m_ImageIcon.ShowLoaded(null, m_Reference.MedalIcons.Random());
            if (canAutoChange) SkipMedalChangeAnimation();
        };
        slot.m_AnimationEvent.m_OnSetupImage = () => Reveal(drawn, canAutoChange, onComplete);
    }

    private void Reveal(HeroMedalInfo drawn, bool canAutoChange, Action onComplete)
    {
        Medal.Item slot = CurrentSlot;
        // Cleared before anything else, so that further animation events do nothing and a tap
        // finds nothing to skip. The next Spin sets them again.
        slot.m_AnimationEvent.m_OnRandomImage = slot.m_AnimationEvent.m_OnSetupImage = null;
        KyMasterDataHeroMedalRecord? row = KyMasterDataHeroMedal.Instance.GetRecord(drawn.medalId);
        slot.m_ImageBG.ShowLoaded(null, m_SpriteNewMedalBG);
        slot.m_ImageIcon.ShowLoaded(null, m_SpriteNewMedalIcon);
        ShowLevel(slot, row);

        int level = row?.level ?? 1;
        // Raised before the check, so the medal just revealed counts towards the limit.
        autoMedalInvokedCount++;
        bool goesOn = GetAutoChangeResult(canAutoChange, TotalMedalCount, level) == AutoChangeResult.CanNext;
        // The hero cheers only when the run ends; a single change always ends here.
        if (!goesOn) LetHeroCheer(drawn.medalColor);
        // Every slot is checked, because the new colour can make or break a link with any other
        // medal.
        foreach (Medal.Item each in m_Medal.m_Items) ShowLink(each);
        PlaySeMedalChangeResult(level, goesOn);

        // GetAutoChangeResult does not look at whether medals are left, so a run that may go on
        // still ends here when none can be spent.
        if (goesOn && GetUseUserMedalInfo() is { } next) InvokeChangeMedal(next, canAutoChange, onComplete);
        else EndChange(onComplete);
    }

    private void EndChange(Action onComplete)
    {
        m_Return.Interactable = true;
        onComplete();
    }

    private static void LetHeroCheer(HeroMedalInfo.Color colour)
    {
        // The hero reacts only from its idle animation, so another one that is playing is not
        // broken off.
        if (!HomeHero.IsAnimatorStateName(0, "Idle00", 0)) return;
        HomeHero.SetMedalEffectColor(colour);
        Home.TrgLikeIt();
        HomeHero.SetReserveVoice("LikeIt", "", LikeItVoices);
    }
}
