using Main.Common;

namespace Main.Abatar.CardGacha;

/// <summary>The pack of one card, before it is opened. All that it does stands in its template.</summary>
public sealed class SingleGachaStartView : MainContentView;
