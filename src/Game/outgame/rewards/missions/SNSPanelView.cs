namespace Main.Sns;

/// <summary>A list of the home that keeps its rows until the player asks for new ones.</summary>
public interface SNSPanelView
{
    ScrollView? GetScrollRect();

    /// <param name="reload">the server is asked even if there are rows</param>
    void SetVisible(bool reload);

    /// <summary>When the rows were built; <see cref="DateTime.MinValue"/> for never.</summary>
    DateTime LastUpdate();

    void ClearItems();
}
