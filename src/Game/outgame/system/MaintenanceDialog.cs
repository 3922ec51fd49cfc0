namespace Main.Windows;

public sealed class MaintenanceDialog : BaseWindow<Common.VoidItem>;

public sealed class Restricting : BaseWindow<Common.VoidItem>;
