using Main.Common;

namespace Main.Abatar.CardGacha;

/// <summary>The pack of several cards, before it is opened. All that it does stands in its template.</summary>
public sealed class MultipleGachaStartView : MainContentView;
