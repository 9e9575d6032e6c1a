/** Messages for some phones. The criteria come as the editors' tool leaves them. */
export const deviceMessages = {
  DeviceSpecificMessages: [
    {
      Title: 'Time for an update?',
      Message:
        "<p>This app is a little behind the newest one. You can go on using it, but you'll miss out on a few things.</p>",
      DeviceCriteria: '<p>{"appVersion": "0.*"}</p>',
    },
    {
      Title: 'Your phone needs an update soon',
      Message:
        '<p>From the summer, the app needs a newer system than yours. It keeps your money safe.</p><p>You can update your phone in its settings. It takes about 20 minutes.</p>',
      DeviceCriteria: '<p>{"iosVersion": "18.*", "androidVersion": "15.*"}</p>',
    },
    {
      Title: 'Pay with your phone',
      Message: '<p>Yours can do it. Just add your card to its wallet.</p>',
      DeviceCriteria: '{"device": {"manufacturer": "apple|google"}}',
    },
  ],
}
