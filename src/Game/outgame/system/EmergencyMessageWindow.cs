namespace Main.Windows;

/// <summary>An urgent notice of the operators. So far only what it saves.</summary>
public sealed class EmergencyMessageWindow
{
    /// <summary>Which notice was shown last, and when.</summary>
    public struct SaveInfo
    {
        public int messageId;
        public bool repeats;
        public long dateTime;
    }
}
