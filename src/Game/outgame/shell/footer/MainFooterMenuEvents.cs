namespace Main.Events;

/// <summary>What the footer listens to.</summary>
public static class MainFooterMenuEvents
{
    /// <summary>A window comes or goes that wants the footer's place.</summary>
    public sealed class RequestSetVisibleButtonsPanel : RxMessage<RequestSetVisibleButtonsPanel, bool, int>
    {
        public bool IsVisible => param1;

        /// <summary>How many screens lie below the present one.</summary>
        public int ViewStackCount => param2;
    }
}
