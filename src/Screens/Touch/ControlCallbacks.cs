/*
 * Handler shapes into which UIControl sorts the methods it finds.
 */
namespace Emberwold;

public delegate void zt_TouchButtonEventBinding();

public delegate void zt_TouchChangedEventBinding(UIControl control);
