Pod::Spec.new do |s|
  s.name           = 'Phone'
  s.version        = '1.0.0'
  s.summary        = 'What the app needs of the phone and no library gives'
  s.license        = 'UNLICENSED'
  s.author         = ''
  s.homepage       = 'https://example.com'
  s.platforms      = { :ios => '16.4' }
  s.swift_version  = '5.9'
  s.source         = { :path => '.' }
  s.static_framework = true

  s.dependency 'ExpoModulesCore'

  s.source_files = '**/*.swift'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
end
