using Main.CacheData;

namespace Main.Account.DeckEdit;

/// <summary>The window below a row of the card list. The row grows with it.</summary>
public sealed class CardEditWindow2 : CardEditWindow
{
    public TweenScaleWithParentRect tweeners = null!;

    public Button ChangeCardButton => btnChangeCard;

    /// <summary>Opens it for a card, or closes it if it shows that one.</summary>
    /// <returns>whether it is open now</returns>
    public bool Show(int cardId, int cardIndex)
    {
        if (cardId == m_CardId)
        {
            Close();
            return false;
        }
        bool wasClosed = m_CardId == 0;
        SceneObject.SetActive(true);
        SetData(cardId, cardIndex);
        if (!wasClosed) return true;
        OnOpen.Raise();
        tweeners.PlayFromStart();
        return true;
    }

    public void Close()
    {
        if (m_CardId == 0) return;
        OnClose.Raise();
        m_CardId = 0;
        tweeners.PlayFromStart(forward: false);
    }

    /// <summary>For a row that comes into view with its window open.</summary>
    public void ShowAtOnce(int cardId, int cardIndex)
    {
        SceneObject.SetActive(true);
        SetData(cardId, cardIndex);
        tweeners.Enabled = false;
        tweeners.Sample(1, finished: true);
    }

    /// <summary>The row keeps its height.</summary>
    public void CloseAtOnce()
    {
        m_CardId = 0;
        tweeners.Enabled = false;
        Transform.LocalScale = tweeners.from;
        SceneObject.SetActive(false);
    }

    public override void UpdateData()
    {
        base.UpdateData();
        btnChangeCard.Interactable = ObservableUserData.Card.Get(m_CardId) is not null;
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        tweeners.Finished.Add(() => SceneObject.SetActive(m_CardId != 0));
    }
}
