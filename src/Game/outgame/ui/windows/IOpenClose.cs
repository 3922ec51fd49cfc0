namespace Main.Windows;

/// <summary>A window, whatever it is opened with.</summary>
public interface IOpenClose
{
    void Open();
    void Close();
    bool IsOpen();

    /// <summary>The back key was pressed while it is open.</summary>
    void OnBackKey() => Close();
}
