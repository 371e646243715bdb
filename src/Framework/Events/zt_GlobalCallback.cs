/*
 * Gives the shapes of callbacks with zero to three arguments, without a result or, in the Return
 * family, with one of type R.
 */
namespace Emberwold;

public delegate void zt_GlobalCallback();

public delegate void zt_GlobalCallback<T>(T arg1);

public delegate void zt_GlobalCallback<T, U>(T arg1, U arg2);

public delegate void zt_GlobalCallback<T, U, V>(T arg1, U arg2, V arg3);

public delegate R zt_GlobalCallbackReturn<R>();

public delegate R zt_GlobalCallbackReturn<T, R>(T arg1);

public delegate R zt_GlobalCallbackReturn<T, U, R>(T arg1, U arg2);

public delegate R zt_GlobalCallbackReturn<T, U, V, R>(T arg1, U arg2, V arg3);
