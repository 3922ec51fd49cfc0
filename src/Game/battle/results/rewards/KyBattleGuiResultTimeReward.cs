namespace Vandrix;

/// <summary>The box that the battle has earned. It takes itself away when there is none.</summary>
public sealed class KyBattleGuiResultTimeReward : YbComponent
{
    /// <summary>One for each type of box.</summary>
    public SceneObject[] m_goEffectList = [];
    public KyUguiImage m_imgIcon = new();
    public Image m_imgColorAdd = null!;
    public TextLabel m_txtInfo = null!;

    protected override void _onStart()
    {
        if (KyBattleGuiController.GetBattleResult()?.newTimeReward is not [var reward, ..])
        {
            Destroy(SceneObject);
            return;
        }
        m_imgIcon.LoadAsync(reward.ImagePath(), icon =>
        {
            icon.SetColor(Color.White);
            if (m_imgColorAdd != null) m_imgColorAdd.Color = Color.White;
        });
        m_txtInfo.Text = reward.TextGet();
        m_goEffectList.ShowOnly((int)reward.type);
        reward.PlayGetSE();
    }
}
