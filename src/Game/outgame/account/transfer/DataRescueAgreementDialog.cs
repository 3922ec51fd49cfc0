namespace Main.Windows;

/// <summary>The terms on which lost data is looked for.</summary>
public sealed class DataRescueAgreementDialog : BaseWindow<Common.VoidItem>;
