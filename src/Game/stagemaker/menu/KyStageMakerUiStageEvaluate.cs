/*
 * Shows the name and banner of the stage just played, taken from the shared stageMakerStageData,
 * and lets the player switch a like on and off. The choice is only held in IsGood; nothing is sent
 * from here.
 */
using Main.CacheData;

namespace Vandrix;

/// <summary>Asks after a battle whether the player liked the stage that somebody has made.</summary>
public sealed class KyStageMakerUiStageEvaluate : Component
{
    // Which picture m_imageSwitcher shows.
    private const int NotRated = 0, Liked = 1, OwnStage = 2;

    public TextLabel m_txtStageName = null!;
    public RawImage m_imgStage = null!;
    public Button m_btnGood = null!;
    public KyUguiImageSwitch m_imageSwitcher = null!;

    /// <summary>The player has liked it.</summary>
    public bool IsGood { get; private set; }

    /// <summary>
    /// Needs ClientStageInfo and its stageInfo to be set already.
    /// </summary>
    public void Show()
    {
        KyGameStatus.StageMakerStageData played = KyGameStatus.Instance.stageMakerStageData;
        common.StageMakerStageInfo stage = played.ClientStageInfo!.stageInfo!;
        SceneObject.SetActive(true);
        // A like given at an earlier showing must not count for this stage.
        IsGood = false;
        m_txtStageName.Text = stage.stageName;
        (m_imgStage.Texture, m_imgStage.Enabled) = (played.StageBanner, played.StageBanner != null);
        bool isOwn = ObservableUserData.User.IsMyself(stage.createUserId);
        // Players can't like their own stages, and the own-stage picture stays because the button
        // takes no clicks.
        m_btnGood.Interactable = !isOwn;
        m_imageSwitcher.SetSprite(isOwn ? OwnStage : NotRated);
    }

    /// <summary>
    /// Each click turns the choice round: false, true, then false again.
    /// </summary>
    protected override void StartStep() => m_btnGood.Click.Add(() =>
    {
        IsGood = !IsGood;
        m_imageSwitcher.SetSprite(IsGood ? Liked : NotRated);
    });
}
