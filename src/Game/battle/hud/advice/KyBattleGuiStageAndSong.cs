/*
 * Fills the caption in once the sound texts, the stage and the system are ready, and then keeps
 * the number of awaited players up to date. StartStep loads the texts and starts Setup, which
 * writes the stage's name, the tune and its hero, and last switches the counter on for FrameStep.
 * When the caption is disabled, the hero's photo is released.
 */
using System.Collections;
using Main.CacheData;

namespace Vandrix;

/// <summary>The caption over the first look at the stage: its name, the tune, and how many players are still loading.</summary>
public sealed class KyBattleGuiStageAndSong : Singleton<KyBattleGuiStageAndSong>
{
    public SceneObject m_songRoot = null!;
    public TextLabel m_txtStageName = null!, m_txtSongTitle = null!, m_txtSongCreatorName = null!;

    /// <summary>Whose tune it is, and the words that go with the name.</summary>
    public TextLabel m_txtSongHeroName = null!, m_txtNoTheme = null!;
    public Image? m_imgJacket;
    public Image m_imgHero = null!;
    public TextLabel m_txtPrepareWait = null!;
    public SceneObject m_goPrepareWait = null!;

    /// <summary>
    /// Stays at -1 until Setup starts the counter; FrameStep does nothing at 0 or below.
    /// </summary>
    private int m_prepareWaitNum = -1;
    /// <summary>
    /// Holds the short name, not a whole path; the same value loads the photo and unloads it.
    /// </summary>
    private string m_HeroPhotoPath = "";

    public static void SetIsShow(bool aIsShow)
    {
        if (IsValid) Instance.SceneObject.SetActive(aIsShow);
    }

    protected override void StartStep() => ObservableMasterData.LoadText(TEXT_GROUP_INDEX.SOUND).Subscribe(_ =>
    {
        // If the caption is inactive when the texts arrive, Setup is not started.
        if (IsActiveAndEnabled) StartRoutine(Setup());
    }, static _ => { }).BindTo(this);

    protected override void FrameStep()
    {
        if (!m_goPrepareWait.ActiveSelf || m_prepareWaitNum <= 0 || !KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.BATTLE)) return;
        // A negative number counts as 0. A change from 3 to 1 writes "1"; a change to 0 hides the
        // counter and ends the updates.
        int waitedFor = Math.Max(0, KyBattleController.PrepareWaitPlayerNum);
        if (waitedFor == m_prepareWaitNum) return;
        m_prepareWaitNum = waitedFor;
        m_txtPrepareWait.Text = $"{waitedFor}";
        m_goPrepareWait.SetActive(waitedFor > 0);
    }

    protected override void DisablingStep()
    {
        if (m_imgHero == null || m_imgHero.Sprite == null) return;
        // The image must let go of the sprite before the unloading, or the photo would still be in
        // use.
        m_imgHero.Sprite = null;
        m_imgHero.Enabled = false;
        KyBattleGuiResourceHolder.UnloadHeroPhoto(m_HeroPhotoPath);
        Scenes.UnloadUnusedAssets();
    }

    private static string? StageName()
    {
        KyGameStatus.StageMakerStageData custom = KyGameStatus.Instance.stageMakerStageData;
        return custom.IsUseStageMakerStage
            ? custom.ClientStageInfo?.stageInfo?.stageName
            : KyBattleController.GetStageInfoRecord()?.name();
    }

    private IEnumerator Setup()
    {
        while (!KyBattleController.IsReadyStage() || !KyBattleController.IsReadySystem()) yield return null;
        // Without a stage name the routine ends here, and neither tune nor counter appears.
        if (StageName() is not { } stage) yield break;
        m_txtStageName.Text = stage;
        yield return null;

        KyMasterDataSoundBgmRecord? tune = KyBattleController.IsTrial() ? null : KyBattleController.GetBgmRecord();
        m_songRoot.SetActive(tune is not null);
        // A trial, or a battle without a tune, also goes without the counter.
        if (tune is null) yield break;
        ShowSong(tune);
        if (!KyBattleController.IsMulti() || !KyNetworkController.IsOnline() || KyBattleController.IsCustomBattle) yield break;
        m_goPrepareWait.SetActive(true);
        m_prepareWaitNum = KyMasterDataUtility.BATTLE_ROOM_MEMBER_NUM;
    }

    private void ShowSong(KyMasterDataSoundBgmRecord tune)
    {
        m_txtSongTitle.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, tune.title_key);
        m_txtSongCreatorName.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, tune.artist_key);
        // A costume's own tune goes before the hero's general one. If the costume is found but its
        // hero is not, the second lookup is not tried.
        KyMasterDataHeroRecord? hero = KyMasterDataHeroVariation.Instance.GetHeroIdListByBgmId(tune.id) is { } costume
            ? KyMasterDataHero.GetById(costume.hero_id)
            : KyMasterDataHero.GetByBgmId(tune.id);
        // disp_name governs only the name and its words; the photo is shown for any hero found.
        bool isNamed = hero is not null && tune.disp_name;
        m_txtSongHeroName.Text = isNamed ? hero!.Name : "";
        m_txtNoTheme.SceneObject.SetActive(isNamed);
        if (hero is null) return;
        m_HeroPhotoPath = KyBattleGuiResourceHolder.GetHeroPhotoShortcutName(hero, tune);
        KyBattleGuiResourceHolder.GetHeroPhoto(m_HeroPhotoPath, m_imgHero.Show);
    }
}
