namespace Emberwold;

/// <summary>
/// What is carried hangs here, over all windows. Its canvas group lets pointers through, so that they hit what lies below.
/// </summary>
public sealed class DragCanvas : Singleton<DragCanvas>;
