namespace Vandrix;

/// <summary>Tells the player what holding the stick would do now.</summary>
public sealed class KyBattleVandrixOperation : Component
{
    /// <summary>By <see cref="TextID"/>.</summary>
    public SceneObject[] m_TextList = [];

    /// <summary>The finger or key that is to be held; it goes with the first text.</summary>
    public SceneObject m_goHold = null!;
    public Tweener m_showTweener = null!;

    /// <summary>A hero's text that is longer goes on in a second line.</summary>
    public float m_widestText = 690;
    private TextID m_curDispText = TextID.Hide;

    public enum TextID { Hide = -1, Dash, Capture }

    /// <summary>The one that fits what the hero is doing; none for a watcher.</summary>
    public void ShowHint(bool isWanted)
    {
        if (!isWanted || KyBattleController.IsReplayOrSpectate()) HideText();
        else if (KyBattleController.IsManualPlayerCapturing()) ShowInputCaptureText();
        else ShowInputDashText();
    }

    public void ShowInputCaptureText() => Show(TextID.Capture);
    public void ShowInputDashText() => Show(TextID.Dash);

    public void HideText()
    {
        m_curDispText = TextID.Hide;
        SceneObject.SetActive(false);
    }

    public void ChangeText(TextID aId)
    {
        for (int i = 0; i < m_TextList.Length; i++) m_TextList[i].SetActive(i == (int)aId);
        m_goHold.SetActive(aId == TextID.Dash);
        m_curDispText = aId;
    }

    /// <summary>The name of the hero's action, in place of the dash.</summary>
    public void ChangeHeroActionText(string aText)
    {
        TextLabel? label = m_TextList.Length > 0 ? m_TextList[0].GetComponent<TextLabel>() : null;
        if (label == null) return;
        label.ReplaceText(aText);
        label.SceneObject.GetOrAddComponent<LayoutElement>().PreferredWidth = MathF.Min(label.PreferredWidth, m_widestText);
    }

    private void Show(TextID id)
    {
        if (m_curDispText == id) return;
        SceneObject.SetActive(true);
        ChangeText(id);
        m_showTweener.Sample(0, false);
        m_showTweener.PlayFromStart();
    }
}
