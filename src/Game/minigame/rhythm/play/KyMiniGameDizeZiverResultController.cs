using StringBufferTemporary;

namespace minigame.dizeZiver;

/// <summary>The board that tells how a song went.</summary>
public sealed class KyMiniGameDizeZiverResultController : Component
{
    private const int ScoreDigits = 6, CountDigits = 3;

    public SceneObject goClearTypeFullCombo = null!, goClearTypeNormal = null!, goClearTypeFail = null!;
    public TextLabel txtResultScore = null!, txtHiScore = null!, txtMaxCombo = null!, txtPerfectCnt = null!, txtGreatCnt = null!,
        txtMissCnt = null!;
    private Tweener[] fullComboTweeners = [], normalClearTweeners = [], failTweeners = [];

    public void Initialize()
    {
        goClearTypeFullCombo.SetActive(false);
        goClearTypeNormal.SetActive(false);
        goClearTypeFail.SetActive(false);
        Close();
    }

    public void Show(ResultParam param)
    {
        txtResultScore.Text = param.Score.ToStringBySbt(ScoreDigits);
        txtHiScore.Text = Math.Max(param.HiScore, param.Score).ToStringBySbt(ScoreDigits);
        txtMaxCombo.Text = param.ComboCnt.ToStringBySbt(CountDigits);
        txtPerfectCnt.Text = param.PerfectCnt.ToStringBySbt(CountDigits);
        txtGreatCnt.Text = param.GreatCnt.ToStringBySbt(CountDigits);
        txtMissCnt.Text = param.MissCnt.ToStringBySbt(CountDigits);
        ActivateLogo(param.ClearType);
    }

    public void ActivateLogo(ClearType type)
    {
        SceneObject.SetActive(true);
        PlayTweeners(type);
    }

    public void PlayTweeners(ClearType type)
    {
        if (type == ClearType.Perfect) return;
        goClearTypeFullCombo.SetActive(type == ClearType.FullCombo);
        goClearTypeNormal.SetActive(type == ClearType.Clear);
        goClearTypeFail.SetActive(type == ClearType.Fail);
        foreach (Tweener tweener in type switch
        {
            ClearType.FullCombo => fullComboTweeners,
            ClearType.Clear => normalClearTweeners,
            _ => failTweeners,
        }) tweener.PlayFromStart();
    }

    public void Close() => SceneObject.SetActive(false);

    protected override void CreationStep()
    {
        fullComboTweeners = goClearTypeFullCombo.GetComponentsInChildren<Tweener>(includeInactive: true);
        normalClearTweeners = goClearTypeNormal.GetComponentsInChildren<Tweener>(includeInactive: true);
        failTweeners = goClearTypeFail.GetComponentsInChildren<Tweener>(includeInactive: true);
    }
}
