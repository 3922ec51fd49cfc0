/*
 * Declares two windows that add nothing to their base classes.
 */
namespace Main.Windows;

public sealed class NoDataSlot : BaseWindowCallback<Common.VoidItem, bool>;

public sealed class NoDataSlot2 : BaseWindow<bool>;
